using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <content>Turning the cube from face to face: by a tab, the shorter way round, or by a swipe.</content>
public sealed partial class Scene_MenuCube
{
    /// <summary>The farthest that a swipe turns the cube, in faces.</summary>
    private const float m_MaxRootRate = 0.98f;

    /// <summary>A swipe held longer sounds when the cube has settled.</summary>
    private const float QuickSwipe = 1;

    /// <summary>Swipe that turns the cube by one face, in units.</summary>
    private const float m_BaseDirX = ReferenceScreen.Width / 2 / ReferenceScreen.PixelsPerUnit;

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

    private Menu_CubeBase[] m_Faces = [];
    private int m_CubeMenuIndex = -1;
    private int m_MenuTabSelectIndex;
    private int m_CubeMoveDir;
    private float m_CubeChange_TimeStart;
    private float m_CubeChange_TimeExec;
    private float m_CubeChangeRot_From;
    private float m_CubeChangeRot_To;
    private float m_MenuDragTime;
    private bool m_MenuDragSE;

    /// <summary>Five faces stand in a ring.</summary>
    public static int WrapFace(int face) => ((face % MENU_NUM) + MENU_NUM) % MENU_NUM;

    /// <summary>The face that the cube rests on, or <see cref="eMenu.NUM"/> while something moves.</summary>
    public eMenu GetCurrentMenu() => IsClickMode ? (eMenu)m_CubeMenuIndex : eMenu.NUM;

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
        if ((int)face == m_CubeMenuIndex)
        {
            Queue_Exec();
            return false;
        }

        AppManager.Audio.PlaySE(eResSE.SE_SELECT_MENU);
        var way = (int)face - m_CubeMenuIndex;
        var otherWay = way > 0 ? way - MENU_NUM : way + MENU_NUM;
        m_CubeMoveDir = Math.Abs(otherWay) < Math.Abs(way) ? otherWay : way;
        ShowCube(Math.Min(m_CubeMoveDir, 0), Math.Max(m_CubeMoveDir, 0));
        SetChangeMenuStart();
        return true;
    }

    /// <summary>Stands on a face at once.</summary>
    public void SetupMenuTab(eMenu face)
    {
        m_CubeMenuIndex = (int)face;
        LightTab(m_CubeMenuIndex);
        m_MenuTabSelect.LocalPosition = m_MenuTabSelect.LocalPosition with { X = m_MenuTab[m_CubeMenuIndex].Parent.LocalPosition.X };
        ShowFace();
    }

    private void MoveTabMarker()
    {
        const float partOfWay = 0.2f;
        var place = m_MenuTabSelect.LocalPosition;
        place.X += (m_MenuTab[m_MenuTabSelectIndex].Parent.LocalPosition.X - place.X) * partOfWay;
        m_MenuTabSelect.LocalPosition = place;
    }

    private void BeginDragCube()
    {
        m_MenuDragSE = true;
        m_MenuDragTime = Time.Now;
        m_MenuDrag = eMenuDrag.EXEC;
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

        if (m_CubeMoveDir == 0)
        {
            m_CubeMoveDir = input.GetFlick switch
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
        var faces = Math.Clamp(-AppManager.Input.GetDragMove_Screen().X / m_BaseDirX, -m_MaxRootRate, m_MaxRootRate);
        var target = (m_CubeMenuIndex + faces) * 90;
        var delta = Math.Max(AppManager.DeltaTime, 1e-3f);
        m_CubeChangeRot_From += (target - m_CubeChangeRot_From) * MathF.Pow(perFrame, frame / delta);
        m_CubeMoveDir = (int)MathF.Round(faces);
        TurnCube(m_CubeChangeRot_From);
    }

    private void FinishDragCube()
    {
        if (Time.Now - m_MenuDragTime < QuickSwipe && m_MenuDragSE)
        {
            m_MenuDragSE = false;
            if (m_CubeMoveDir != 0)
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
        m_MenuDrag = eMenuDrag.CHANGE;
        m_CubeChangeRot_To = (m_CubeMenuIndex + m_CubeMoveDir) * 90;
        m_CubeChange_TimeStart = Time.Now;
        m_CubeChange_TimeExec = (MathF.Abs(m_CubeChangeRot_To - m_CubeChangeRot_From) / 90 * secondsPerFace) + atLeast;
        Menu_Profile_UnitWindow.ResetCurrentTab();
    }

    private void ExecChangeMenuTab()
    {
        var done = (Time.Now - m_CubeChange_TimeStart) / m_CubeChange_TimeExec;
        if (done < 1)
        {
            TurnCube(m_CubeChangeRot_From + (Util.easeOutSine(done, 0, 1, 1) * (m_CubeChangeRot_To - m_CubeChangeRot_From)));
            return;
        }

        if (m_MenuDragSE)
        {
            m_MenuDragSE = false;
            AppManager.Audio.PlaySE(eResSE.SE_SELECT_MENU);
        }

        m_CubeMenuIndex = WrapFace(m_CubeMenuIndex + m_CubeMoveDir);
        m_CubeMoveDir = 0;
        LightTab(m_CubeMenuIndex);
        ShowFace();
        m_MenuDrag = eMenuDrag.NONE;
        CallVisitor();
        if (Hints[m_CubeMenuIndex] is { } hint)
        {
            Menu_OneshotTutorial.Create(hint);
        }

        Queue_Exec();
    }

    /// <summary>Lessons want to be alone.</summary>
    private void CallVisitor()
    {
        if (m_PopupNode == m_PopupNode_Org)
        {
            m_Faces[m_CubeMenuIndex].HisoUFO();
        }
    }

    private void TurnCube(float angle)
    {
        m_cubeRoot.Angle = angle;
        LightTab(WrapFace((int)MathF.Round(angle / 90)));
    }

    private void LightTab(int face)
    {
        m_MenuTabSelectIndex = face;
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
        if (m_CubeMenuIndex == (int)eMenu.TEAM)
        {
            GetMenuTeam().Cleanup();
        }

        for (var i = first; i <= last; i++)
        {
            var face = WrapFace(m_CubeMenuIndex + i);
            var camera = m_CameraMenuList[face].Get<Camera>();
            m_cubeRoot.Take(camera, face);
            camera.Enabled = true;
        }

        m_CubeChangeRot_From = m_CubeMenuIndex * 90;
        m_cubeRoot.Angle = m_CubeChangeRot_From;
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
            camera.Enabled = i == m_CubeMenuIndex;
        }
    }
}
