using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>
/// The home's five faces on a rotating cube, turned by a tab (the shorter way round) or a swipe, and the tabs that show the current face.
/// The home itself handles input and what happens on a face.
/// </summary>
public sealed class HomeCube : Component
{
    /// <summary>Maximum turn by a swipe, in faces.</summary>
    private const float LongestSwipe = 0.98f;

    /// <summary>Length of a swipe that turns the cube by one face, in units.</summary>
    private const float SwipeOfFace = ReferenceScreen.Width / 2 / ReferenceScreen.PixelsPerUnit;

    /// <summary>The faces' cameras, indexed by <see cref="Scene_MenuCube.eMenu"/>.</summary>
    public Node[] m_CameraMenuList = [];

    /// <summary>The tabs' lights.</summary>
    public Node[] m_MenuTab = [];

    /// <summary>Marker that slides to the lit tab.</summary>
    public Node m_MenuTabSelect;

    /// <summary>Active while the cube turns.</summary>
    public Node m_CameraCube;

    public Menu_CubeView m_cubeRoot;

    private int _litTab;

    /// <summary>Number of faces to turn; negative to the left.</summary>
    private int _way;
    private double _turnStart;
    private float _turnTime;
    private float _from;
    private float _to;

    /// <summary>The current face; while the cube turns, the one it started from.</summary>
    public int Current { get; private set; } = -1;

    /// <summary>Indexed by <see cref="Scene_MenuCube.eMenu"/>.</summary>
    public Menu_CubeBase[] Faces { get; private set; } = [];

    /// <summary>Wraps a face index, as the faces form a ring.</summary>
    public static int WrapFace(int face)
    {
        const int count = (int)Scene_MenuCube.eMenu.NUM;
        return ((face % count) + count) % count;
    }

    /// <summary>Shows a face at once, without turning.</summary>
    public void Stand(int face)
    {
        Current = face;
        LightTab(face);
        m_MenuTabSelect.LocalPosition = m_MenuTabSelect.LocalPosition with { X = m_MenuTab[face].Parent!.LocalPosition.X };
        ShowFace();
    }

    public void TurnTo(int face)
    {
        var way = face - Current;
        var otherWay = way > 0 ? way - m_MenuTab.Length : way + m_MenuTab.Length;
        _way = Math.Abs(otherWay) < Math.Abs(way) ? otherWay : way;
        ShowCube(Math.Min(_way, 0), Math.Max(_way, 0));
        BeginTurn();
    }

    /// <summary>Starts turning the cube with a swipe.</summary>
    public void StartSwipe()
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
    /// Turns on to the nearest face, or to the one flicked to; returns false when that is the face where the swipe began.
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

    /// <summary>Call every frame while the cube turns by itself; returns true when it has finished.</summary>
    public bool Turn()
    {
        var done = Time.Since(_turnStart) / _turnTime;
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

    /// <summary>Shows the current face directly, so that it takes taps again, and disables the other cameras.</summary>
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
        place.X += (m_MenuTab[_litTab].Parent!.LocalPosition.X - place.X) * partOfWay;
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

    /// <summary>Shows the cube instead of the current face; only the faces that will be visible are drawn.</summary>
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
