using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <content>Changing faces on the <see cref="HomeCube"/>: by a tab, a jump or a swipe.</content>
public sealed partial class Scene_MenuCube
{
    /// <summary>Seconds. After a longer swipe, the sound plays when the cube has stopped.</summary>
    private const float QuickSwipe = 1;

    /// <summary>Indexed by face. The battle face, which everybody sees first, needs no hint.</summary>
    private static readonly EMessageType?[] Hints =
        [EMessageType.eTeam001, null, EMessageType.eStory001, EMessageType.eGacha001, EMessageType.eShop001];

    private double _swipeStart;
    private bool _isSoundOwed;

    public HomeCube Cube { get; private set; }

    /// <summary>The current face, or <see cref="eMenu.NUM"/> while something moves.</summary>
    public eMenu GetCurrentMenu() => IsClickMode ? (eMenu)Cube.Current : eMenu.NUM;

    public void ChangeMenuTab(int face)
    {
        if (IsClickMode)
        {
            SetChangeMenuTab((eMenu)face);
        }
    }

    /// <summary>Turns to a face; returns false when it is already the current one.</summary>
    public bool SetChangeMenuTab(eMenu face)
    {
        if ((int)face == Cube.Current)
        {
            Queue_Exec();
            return false;
        }

        AppManager.Audio.PlaySE(eResSE.SE_SELECT_MENU);
        LeaveFace();
        Cube.TurnTo((int)face);
        BeginTurn();
        return true;
    }

    /// <summary>Shows a face at once, without turning.</summary>
    public void SetupMenuTab(eMenu face) => Cube.Stand((int)face);

    private void BeginSwipe()
    {
        _isSoundOwed = true;
        _swipeStart = Time.Now;
        _menuDrag = eMenuDrag.EXEC;
        LeaveFace();
        Cube.StartSwipe();
    }

    private void ExecSwipe()
    {
        var input = AppManager.Input;
        if (input.IsStart || input.IsDrag)
        {
            Cube.FollowFinger();
            return;
        }

        var isTurning = Cube.LetGo();
        if (Time.Since(_swipeStart) < QuickSwipe)
        {
            _isSoundOwed = false;
            if (isTurning)
            {
                AppManager.Audio.PlaySE(eResSE.SE_SELECT_MENU);
            }
        }

        BeginTurn();
    }

    private void BeginTurn()
    {
        _menuDrag = eMenuDrag.CHANGE;
        Menu_Profile_UnitWindow.ResetCurrentTab();
    }

    private void ExecTurn()
    {
        if (!Cube.Turn())
        {
            return;
        }

        if (_isSoundOwed)
        {
            _isSoundOwed = false;
            AppManager.Audio.PlaySE(eResSE.SE_SELECT_MENU);
        }

        _menuDrag = eMenuDrag.NONE;
        CallVisitor();
        if (Hints[Cube.Current] is { } hint)
        {
            Menu_OneshotTutorial.Create(hint);
        }

        Queue_Exec();
    }

    private void LeaveFace()
    {
        m_HisoUFO.SetMoveOut();
        if (Cube.Current == (int)eMenu.TEAM)
        {
            GetMenuTeam().Cleanup();
        }
    }

    /// <summary>The visitor doesn't come during lessons.</summary>
    private void CallVisitor()
    {
        if (!IsHeld)
        {
            Cube.Faces[Cube.Current].HisoUFO();
        }
    }
}
