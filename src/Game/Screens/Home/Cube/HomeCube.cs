using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>
/// The home's five faces on a cube that turns, by a tab the shorter way round or with a swipe, and the tabs that say which face is seen.
/// What the player does, and what happens on a face, is the home's affair.
/// </summary>
public sealed class HomeCube : Component
{
    /// <summary>The farthest that a swipe turns the cube, in faces.</summary>
    private const float LongestSwipe = 0.98f;

    /// <summary>Swipe that turns the cube by one face, in units.</summary>
    private const float SwipeOfFace = ReferenceScreen.Width / 2 / ReferenceScreen.PixelsPerUnit;

    /// <summary>The faces' cameras, by <see cref="Scene_MenuCube.eMenu"/>.</summary>
    public Node[] m_CameraMenuList = [];

    /// <summary>The tabs' lights.</summary>
    public Node[] m_MenuTab = [];

    /// <summary>Slides below the lit tab.</summary>
    public Node m_MenuTabSelect;

    /// <summary>There while the cube turns.</summary>
    public Node m_CameraCube;

    public Menu_CubeView m_cubeRoot;

    private int _litTab;

    /// <summary>Faces to go; below 0 to the left.</summary>
    private int _way;
    private float _turnStart;
    private float _turnTime;
    private float _from;
    private float _to;

    /// <summary>The face that the cube rests on, or has left last.</summary>
    public int Current { get; private set; } = -1;

    /// <summary>By <see cref="Scene_MenuCube.eMenu"/>.</summary>
    public Menu_CubeBase[] Faces { get; private set; } = [];

    /// <summary>Five faces stand in a ring.</summary>
    public static int WrapFace(int face)
    {
        const int count = (int)Scene_MenuCube.eMenu.NUM;
        return ((face % count) + count) % count;
    }

    /// <summary>Stands on a face at once.</summary>
    public void Stand(int face)
    {
        Current = face;
        LightTab(face);
        m_MenuTabSelect.LocalPosition = m_MenuTabSelect.LocalPosition with { X = m_MenuTab[face].Parent.LocalPosition.X };
        ShowFace();
    }

    /// <summary>Begins to turn to another face.</summary>
    public void TurnTo(int face)
    {
        var way = face - Current;
        var otherWay = way > 0 ? way - m_MenuTab.Length : way + m_MenuTab.Length;
        _way = Math.Abs(otherWay) < Math.Abs(way) ? otherWay : way;
        ShowCube(Math.Min(_way, 0), Math.Max(_way, 0));
        BeginTurn();
    }

    /// <summary>A finger takes hold of the cube.</summary>
    public void Grasp()
    {
        ShowCube(-1, 1);
        FollowFinger();
    }

    public void FollowFinger()
    {
        const float perFrame = 0.1f;
        const float frame = 1 / 60f;
        var faces = Math.Clamp(-AppManager.Input.GetDragMove_Screen().X / SwipeOfFace, -LongestSwipe, LongestSwipe);
        var target = (Current + faces) * 90;
        var delta = Math.Max(AppManager.DeltaTime, 1e-3f);
        _from += (target - _from) * MathF.Pow(perFrame, frame / delta);
        _way = (int)MathF.Round(faces);
        Show(_from);
    }

    /// <summary>
    /// Turns on to the nearest face, or to the one that a flick leads to; false when that is the one where the swipe began.
    /// </summary>
    public bool LetGo()
    {
        if (_way == 0)
        {
            _way = AppManager.Input.GetFlick switch
            {
                AppInput.eDirection.LEFT => 1,
                AppInput.eDirection.RIGHT => -1,
                _ => 0,
            };
        }

        BeginTurn();
        return _way != 0;
    }

    /// <summary>Every frame in which the cube turns by itself; true when it has come to rest.</summary>
    public bool Turn()
    {
        var done = (Time.Now - _turnStart) / _turnTime;
        if (done < 1)
        {
            Show(_from + (Util.easeOutSine(done, 0, 1, 1) * (_to - _from)));
            return false;
        }

        Current = WrapFace(Current + _way);
        _way = 0;
        LightTab(Current);
        ShowFace();
        return true;
    }

    /// <summary>Shows the current face itself, which takes taps again; the others rest.</summary>
    public void ShowFace()
    {
        m_CameraCube.Active = false;
        for (var i = 0; i < m_CameraMenuList.Length; i++)
        {
            var camera = m_CameraMenuList[i].Get<Camera>();
            camera.Target = null;
            camera.HalfHeight = Camera.NormalHalfHeight;
            camera.Enabled = i == Current;
        }
    }

    protected override void OnCreate() => Faces = [.. m_CameraMenuList.Select(camera => camera.Get<Menu_CubeBase>())];

    protected override void OnStep()
    {
        const float partOfWay = 0.2f;
        var place = m_MenuTabSelect.LocalPosition;
        place.X += (m_MenuTab[_litTab].Parent.LocalPosition.X - place.X) * partOfWay;
        m_MenuTabSelect.LocalPosition = place;
    }

    private void BeginTurn()
    {
        const float secondsPerFace = 0.2f;
        const float atLeast = 0.1f;
        _to = (Current + _way) * 90;
        _turnStart = Time.Now;
        _turnTime = (MathF.Abs(_to - _from) / 90 * secondsPerFace) + atLeast;
    }

    private void Show(float angle)
    {
        m_cubeRoot.Angle = angle;
        LightTab(WrapFace((int)MathF.Round(angle / 90)));
    }

    private void LightTab(int face)
    {
        _litTab = face;
        for (var i = 0; i < m_MenuTab.Length; i++)
        {
            var light = m_MenuTab[i].Get<Picture>();
            light.Tint = light.Tint.WithAlpha(i == face ? 1 : 0);
        }
    }

    /// <summary>Lets the cube take the place of the current face; only the faces that will be seen are drawn.</summary>
    private void ShowCube(int first, int last)
    {
        for (var i = first; i <= last; i++)
        {
            var face = WrapFace(Current + i);
            var camera = m_CameraMenuList[face].Get<Camera>();
            m_cubeRoot.Take(camera, face);
            camera.Enabled = true;
        }

        _from = Current * 90;
        m_cubeRoot.Angle = _from;
        m_CameraCube.Active = true;
    }
}
