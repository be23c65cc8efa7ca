using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <content>Turning the cube from face to face: by a tab, the shorter way round, or by a swipe.</content>
public sealed partial class Scene_MenuCube
{
    /// <summary>The farthest that a swipe turns the cube, in faces.</summary>
    private const float MaxRootRate = 0.98f;

    /// <summary>A swipe held longer sounds when the cube has settled.</summary>
    private const float QuickSwipe = 1;

    /// <summary>Swipe that turns the cube by one face, in units.</summary>
    private const float BaseDirX = ReferenceScreen.Width / 2 / ReferenceScreen.PixelsPerUnit;

    /// <summary>By face; the first one that everybody sees explains itself.</summary>
    private static readonly EMessageType?[] Hints =
        [EMessageType.eTeam001, null, EMessageType.eStory001, EMessageType.eGacha001, EMessageType.eShop001];

    /// <summary>The faces, by <see cref="eMenu"/>: each with the camera that shows it and its component.</summary>
    public Node[] m_CameraMenuList = [];

    /// <summary>The tabs' lights.</summary>
    public Node[] m_MenuTab = [];

    /// <summary>Slides below the lit tab.</summary>
    public Node m_MenuTabSelect;

    /// <summary>There while the cube turns.</summary>
    public Node m_CameraCube;

    public Menu_CubeView m_cubeRoot;

    private Menu_CubeBase[] _faces = [];
    private int _cubeMenuIndex = -1;
    private int _menuTabSelectIndex;
    private int _cubeMoveDir;
    private float _cubeChangeTimeStart;
    private float _cubeChangeTimeExec;
    private float _cubeChangeRotationFrom;
    private float _cubeChangeRotationTo;
    private float _menuDragTime;
    private bool _menuDragSound;

    /// <summary>Five faces stand in a ring.</summary>
    public static int WrapFace(int face) => ((face % MenuCount) + MenuCount) % MenuCount;

    /// <summary>The face that the cube rests on, or <see cref="eMenu.NUM"/> while something moves.</summary>
    public eMenu GetCurrentMenu() => IsClickMode ? (eMenu)_cubeMenuIndex : eMenu.NUM;

    public void ChangeMenuTab(int face)
    {
        if (IsClickMode)
        {
            SetChangeMenuTab((eMenu)face);
        }
    }

    /// <summary>Turns to a face; false when it is there already.</summary>
    public bool SetChangeMenuTab(eMenu face)
    {
        if ((int)face == _cubeMenuIndex)
        {
            Queue_Exec();
            return false;
        }

        AppManager.Audio.PlaySE(eResSE.SE_SELECT_MENU);
        var way = (int)face - _cubeMenuIndex;
        var otherWay = way > 0 ? way - MenuCount : way + MenuCount;
        _cubeMoveDir = Math.Abs(otherWay) < Math.Abs(way) ? otherWay : way;
        ShowCube(Math.Min(_cubeMoveDir, 0), Math.Max(_cubeMoveDir, 0));
        SetChangeMenuStart();
        return true;
    }

    /// <summary>Stands on a face at once.</summary>
    public void SetupMenuTab(eMenu face)
    {
        _cubeMenuIndex = (int)face;
        LightTab(_cubeMenuIndex);
        m_MenuTabSelect.LocalPosition = m_MenuTabSelect.LocalPosition with { X = m_MenuTab[_cubeMenuIndex].Parent.LocalPosition.X };
        ShowFace();
    }

    private void MoveTabMarker()
    {
        const float partOfWay = 0.2f;
        var place = m_MenuTabSelect.LocalPosition;
        place.X += (m_MenuTab[_menuTabSelectIndex].Parent.LocalPosition.X - place.X) * partOfWay;
        m_MenuTabSelect.LocalPosition = place;
    }

    private void BeginDragCube()
    {
        _menuDragSound = true;
        _menuDragTime = Time.Now;
        _menuDrag = eMenuDrag.EXEC;
        ShowCube(-1, 1);
        ExecDragCube();
    }

    private void ExecSwipe()
    {
        var input = AppManager.Input;
        if (input.IsStart || input.IsDrag)
        {
            ExecDragCube();
            return;
        }

        if (_cubeMoveDir == 0)
        {
            _cubeMoveDir = input.GetFlick switch
            {
                AppInput.eDirection.LEFT => 1,
                AppInput.eDirection.RIGHT => -1,
                _ => 0,
            };
        }

        FinishDragCube();
    }

    private void ExecDragCube()
    {
        const float perFrame = 0.1f;
        const float frame = 1 / 60f;
        var faces = Math.Clamp(-AppManager.Input.GetDragMove_Screen().X / BaseDirX, -MaxRootRate, MaxRootRate);
        var target = (_cubeMenuIndex + faces) * 90;
        var delta = Math.Max(AppManager.DeltaTime, 1e-3f);
        _cubeChangeRotationFrom += (target - _cubeChangeRotationFrom) * MathF.Pow(perFrame, frame / delta);
        _cubeMoveDir = (int)MathF.Round(faces);
        TurnCube(_cubeChangeRotationFrom);
    }

    private void FinishDragCube()
    {
        if (Time.Now - _menuDragTime < QuickSwipe && _menuDragSound)
        {
            _menuDragSound = false;
            if (_cubeMoveDir != 0)
            {
                AppManager.Audio.PlaySE(eResSE.SE_SELECT_MENU);
            }
        }

        SetChangeMenuStart();
    }

    private void SetChangeMenuStart()
    {
        const float secondsPerFace = 0.2f;
        const float atLeast = 0.1f;
        _menuDrag = eMenuDrag.CHANGE;
        _cubeChangeRotationTo = (_cubeMenuIndex + _cubeMoveDir) * 90;
        _cubeChangeTimeStart = Time.Now;
        _cubeChangeTimeExec = (MathF.Abs(_cubeChangeRotationTo - _cubeChangeRotationFrom) / 90 * secondsPerFace) + atLeast;
        Menu_Profile_UnitWindow.ResetCurrentTab();
    }

    private void ExecChangeMenuTab()
    {
        var done = (Time.Now - _cubeChangeTimeStart) / _cubeChangeTimeExec;
        if (done < 1)
        {
            TurnCube(_cubeChangeRotationFrom + (Util.easeOutSine(done, 0, 1, 1) * (_cubeChangeRotationTo - _cubeChangeRotationFrom)));
            return;
        }

        if (_menuDragSound)
        {
            _menuDragSound = false;
            AppManager.Audio.PlaySE(eResSE.SE_SELECT_MENU);
        }

        _cubeMenuIndex = WrapFace(_cubeMenuIndex + _cubeMoveDir);
        _cubeMoveDir = 0;
        LightTab(_cubeMenuIndex);
        ShowFace();
        _menuDrag = eMenuDrag.NONE;
        CallVisitor();
        if (Hints[_cubeMenuIndex] is { } hint)
        {
            Menu_OneshotTutorial.Create(hint);
        }

        Queue_Exec();
    }

    /// <summary>Lessons want to be alone.</summary>
    private void CallVisitor()
    {
        if (!IsHeld)
        {
            _faces[_cubeMenuIndex].HisoUFO();
        }
    }

    private void TurnCube(float angle)
    {
        m_cubeRoot.Angle = angle;
        LightTab(WrapFace((int)MathF.Round(angle / 90)));
    }

    private void LightTab(int face)
    {
        _menuTabSelectIndex = face;
        for (var i = 0; i < m_MenuTab.Length; i++)
        {
            var light = m_MenuTab[i].Get<Picture>();
            light.Tint = light.Tint.WithAlpha(i == face ? 1 : 0);
        }
    }

    /// <summary>Lets the cube take the place of the current face; only the faces that will be seen are drawn.</summary>
    private void ShowCube(int first, int last)
    {
        m_HisoUFO.SetMoveOut();
        if (_cubeMenuIndex == (int)eMenu.TEAM)
        {
            GetMenuTeam().Cleanup();
        }

        for (var i = first; i <= last; i++)
        {
            var face = WrapFace(_cubeMenuIndex + i);
            var camera = m_CameraMenuList[face].Get<Camera>();
            m_cubeRoot.Take(camera, face);
            camera.Enabled = true;
        }

        _cubeChangeRotationFrom = _cubeMenuIndex * 90;
        m_cubeRoot.Angle = _cubeChangeRotationFrom;
        m_CameraCube.Active = true;
    }

    /// <summary>Shows the current face itself, which takes taps again; the others rest.</summary>
    private void ShowFace()
    {
        m_CameraCube.Active = false;
        for (var i = 0; i < m_CameraMenuList.Length; i++)
        {
            var camera = m_CameraMenuList[i].Get<Camera>();
            camera.Target = null;
            camera.HalfHeight = Camera.NormalHalfHeight;
            camera.Enabled = i == _cubeMenuIndex;
        }
    }
}
