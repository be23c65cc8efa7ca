using System.Numerics;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <content>
/// A tap opens the card's menu, a long press or a drag to the side picks the card up, and a drag up or down scrolls the list. A fast drag
/// also scrolls, until it reaches the deck.
/// </content>
public sealed partial class Menu_Team_Unit
{
    private PresetAnimButton _presetAnimButton;
    private bool _movesList;

    public enum eTouch
    {
        Tap = 0,
        Press = 1,
        Release = 2,
    }

    private static Scene_MenuCube Home => Scene_MenuCube.Instance;

    /// <param name="mode">An <see cref="eTouch"/>.</param>
    public void ClickMode(int mode)
    {
        if ((eTouch)mode == eTouch.Release)
        {
            // Also when the press has become a drag of something else.
            Home.SetDragStop(false);
            return;
        }

        if (!Home.IsClickMode || (m_UnitInfo is null && !Team.Is_FocusUnitChangeMode()))
        {
            return;
        }

        if ((eTouch)mode == eTouch.Press)
        {
            if (_dispType != eDispType.DISABLED)
            {
                Home.SetDragStop(true);
            }
        }
        else if (Team.Is_FocusUnitChangeMode())
        {
            if (_dispType == eDispType.DECK)
            {
                Team.DeckSwapFocusUnit(this);
            }
        }
        else if (_dispType is eDispType.LIST or eDispType.DECK)
        {
            ClearNew();
            Team.OpenSelectMenu(this);
        }
        else
        {
            Team.PopupUnitWindow(this);
        }
    }

    public void DragBegine(PointerEvent what)
    {
        if (_dispType == eDispType.SELECT)
        {
            if (CanCarry)
            {
                Team.FocusDragUnit();
            }
        }
        else if (IsDragUnitCheck() && (_dispType == eDispType.DECK || IsPull(AppManager.Input.GetDragMove_UI())))
        {
            PickUp();
        }
        else if (_dispType is eDispType.LIST or eDispType.DISABLED)
        {
            what.Dragged = Team.m_ScrollView.Node;
            _movesList = true;
        }
    }

    /// <summary>Called when another card is dragged over this one or leaves it.</summary>
    public void PointerHit(int leaving)
    {
        if (_dispType is eDispType.LIST or eDispType.DECK)
        {
            Team.OverUnit(this, leaving != 0);
        }
    }

    /// <summary>Ends the button's press when something else takes over the pointer.</summary>
    public void ReleaseMouse() => _presetAnimButton.ReleaseMouse();

    protected override void OnCreate() => _presetAnimButton = m_EventObject.Get<PresetAnimButton>();

    protected override void OnStep()
    {
        StepFlip();
        _movesList &= AppManager.Input.IsOn;
        if (IsDragUnitCheck() && ((_presetAnimButton.IsPickUp && Home.IsClickMode) || (_movesList && IsPulledToDeck())))
        {
            PickUp();
        }
    }

    /// <summary>Only cards on the team's face can be touched.</summary>
    private Menu_Team Team => MenuTeam!;

    /// <summary>Cards can only be dragged once the tutorial has been finished.</summary>
    private static bool CanCarry => AppManager.UserData.m_T_USER_PROFILE.m_TutorialFlag == 0;

    /// <summary>A slow drag to the side picks the card up; all others scroll the list.</summary>
    private static bool IsPull(Vector2 way)
    {
        const float sweep = 1;
        return way.Length() < sweep && IsToSide(way);
    }

    private static bool IsToSide(Vector2 way)
    {
        const float steepest = 0.4f;
        return MathF.Abs(way.X) > steepest * MathF.Abs(way.Y);
    }

    /// <summary>A thumb that scrolls may also stray over the deck, but moves steeply.</summary>
    private bool IsPulledToDeck() => IsToSide(AppManager.Input.GetDragMove_UI()) && Team.FindPlaceUnderPointer() is not null;

    private bool IsDragUnitCheck() => CanCarry
        && _dispType is eDispType.LIST or eDispType.DECK
        && m_UnitInfo is not null
        && !Team.Is_FocusUnitChangeMode();

    private void PickUp()
    {
        _movesList = false;
        ReleaseMouse();
        ClearNew();
        Team.CloseSelectMenu();
        Team.DragUnit(this);
    }

    private void ClearNew()
    {
        if (m_IconNew!.Active)
        {
            AppManager.UserData.SendUnitNewsFlag_Off(m_UnitInfo!.ID);
            RefreshCore(isReload: true);
        }
    }
}
