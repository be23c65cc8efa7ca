using System.Numerics;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <content>Dragging unit cards on the team face.</content>
public sealed partial class Scene_MenuCube
{
    private Menu_Team_Unit _dragObject;
    private Menu_Team_Unit? _overObject;

    public Menu_Team GetMenuTeam() => (Menu_Team)Cube.Faces[(int)eMenu.TEAM];

    /// <summary>Call when the player's units have changed.</summary>
    public void RefreshUnit(bool reload) => GetMenuTeam().RefreshUnit(reload);

    /// <summary>Call when the deck has changed, to update the units on the battle face.</summary>
    public void RefreshBattleFace() => Cube.Faces[(int)eMenu.BATTLE].Setup();

    /// <summary>Keeps the cube from turning while the list scrolls.</summary>
    public void BeginDragUnitList()
    {
        if (IsClickMode)
        {
            _menuDrag = eMenuDrag.UNIT_LIST;
        }
    }

    /// <summary>Starts dragging a card, even if the same drag has scrolled the list before.</summary>
    public void DragObject(Menu_Team_Unit card)
    {
        if (IsClickMode || _menuDrag == eMenuDrag.UNIT_LIST)
        {
            AppManager.Audio.PlaySE(eResSE.SE_SELECT_SIMPLE);
            _menuDrag = eMenuDrag.OBJECT;
            _dragObject = card;
            Devices.Pointer.IsCarrying = true;
            card.SetRaycastTarget(false);
        }
    }

    /// <summary>Called when the dragged card enters or leaves another one.</summary>
    public void OverObject(Menu_Team_Unit target, bool isLeaving)
    {
        const float swollen = 1.2f;
        if (_menuDrag != eMenuDrag.OBJECT)
        {
            return;
        }

        if (!isLeaving)
        {
            _overObject = target;
            target.Node.LocalScale = new Vector3(target.BaseScale * swollen, target.BaseScale * swollen, 1);
        }
        else if (_overObject == target)
        {
            _overObject = null;
            target.ResetScale();
        }
    }

    /// <summary>Puts a unit into the deck: the dragged one or, if that was a unit of the deck, the one it was dropped on.</summary>
    public void DeckSwapUnit(Menu_Team_Unit from, Menu_Team_Unit to)
    {
        var (slot, unit) = to.DispType == Menu_Team_Unit.eDispType.DECK ? (to, from) : (from, to);
        var given = Array.IndexOf(AppManager.UserData.GetDeckSelect().m_UnitID, unit.m_UnitInfo!.ID);
        AppManager.UserData.SendSelectedDeckUnitID(slot.IndexNo, unit.m_UnitInfo.ID);
        AppManager.Audio.PlaySE(eResSE.SE_SELECT_SIMPLE);
        GetMenuTeam().SetupRoll(0);
        RefreshUnit(reload: true);
        RefreshBattleFace();
        if (given >= 0)
        {
            GetMenuTeam().GlideInDeck(given, before: slot.IndexNo);
        }
    }

    private void ExecDragObject()
    {
        const float partOfWay = 0.3f;
        var input = AppManager.Input;
        if (!input.IsStart && !input.IsDrag)
        {
            ReleaseObject();
            return;
        }

        var card = _dragObject.Node;
        var pointer = GetMenuTeam().Node.Get<Camera>().ToWorld(Devices.Pointer.Position);
        card.LocalPosition = Vector3.Lerp(card.LocalPosition, card.Parent!.ToLocal(pointer), partOfWay);
    }

    /// <summary>A card that is let go where it was picked up was only tapped, by a slow hand.</summary>
    private void ReleaseObject()
    {
        const float fingerWidth = 0.5f;
        var isTap = AppManager.Input.IsTouch && AppManager.Input.GetDragMove_UI().Length() < fingerWidth;
        var card = GetMenuTeam().m_FocusUnit.Selected;
        _menuDrag = eMenuDrag.NONE;
        GetMenuTeam().DeckChanageUnit_Pop();
        if (_overObject.IsAlive())
        {
            _overObject.ResetScale();
        }

        if (isTap && card.IsAlive())
        {
            GetMenuTeam().OpenSelectMenu(card);
        }
        else if (_overObject.IsAlive() && AppManager.Input.IsTouch)
        {
            DeckSwapUnit(_dragObject, _overObject);
        }
        else
        {
            AppManager.Audio.PlaySE(eResSE.SE_SELECT_SIMPLE);
        }

        _overObject = null;
    }
}
