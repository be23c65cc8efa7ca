using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>A picked card: its menu is open, or the player drags it or chooses its new place in the deck.</content>
public sealed partial class Menu_Team
{
    /// <summary>Active while a card is picked.</summary>
    public Node m_ChangeUnitRoot;

    public Menu_Team_Unit_Select m_FocusUnit;
    public Menu_Team_Unit_Status m_UnitStatus;

    /// <summary>Whether the window's height has changed since the card was picked.</summary>
    private bool _isListDue;

    public bool IsActive_ChangeUnit() => m_ChangeUnitRoot.Active;

    /// <summary>Whether the next tap on a place of the deck puts the picked unit there.</summary>
    public bool Is_FocusUnitChangeMode() => IsActive_ChangeUnit() && m_FocusUnit.IsChangeMode();

    public void OpenSelectMenu(Menu_Team_Unit card) => PickCard(card, withMenu: true);

    public void CloseSelectMenu()
    {
        if (IsActive_ChangeUnit())
        {
            DeckChanageUnit_Pop();
            AppManager.Audio.PlaySE(eResSE.SE_WIN_CLOSE);
        }
    }

    /// <summary>Lets the player drag a copy of a card.</summary>
    public void DragUnit(Menu_Team_Unit card)
    {
        PickCard(card, withMenu: false);
        var copy = m_FocusUnit.GetTeamUnit();
        copy.Node.LocalPosition = copy.Node.Parent!.ToLocal(card.Node.Position);
        Home.DragObject(copy);

        // After a fast drag the pointer is already over a place, and won't enter it again.
        if (FindPlaceUnderPointer() is { } place)
        {
            OverUnit(place, isLeaving: false);
        }
    }

    public Menu_Team_Unit? FindPlaceUnderPointer() =>
        World.Taps.FindHits(Devices.Pointer.Position) is [var front, ..] ? _deckCards.Find(card => card.m_EventObject == front) : null;

    /// <summary>Starts dragging the copy out of the card's menu.</summary>
    public void FocusDragUnit()
    {
        if (IsActive_ChangeUnit())
        {
            m_FocusUnit.DragStart();
            Home.DragObject(m_FocusUnit.GetTeamUnit());
        }
    }

    /// <summary>Deck units can be swapped with any other unit, units of the list only with deck units.</summary>
    public void OverUnit(Menu_Team_Unit card, bool isLeaving)
    {
        if (IsActive_ChangeUnit()
            && (card.DispType == Menu_Team_Unit.eDispType.DECK || m_FocusUnit.GetSelectedDsipType() == Menu_Team_Unit.eDispType.DECK))
        {
            Home.OverObject(card, isLeaving);
        }
    }

    /// <summary>Opens the unit's window, from which the other cards of the same row can be reached.</summary>
    public void PopupUnitWindow(Menu_Team_Unit card)
    {
        DeckChanageUnit_Pop();
        int[][] rows =
        [
            [.. _leaderCards.Select(leader => leader.m_UnitInfo!.ID)],
            [.. _deckCards.Where(member => member.m_UnitInfo is not null).Select(member => member.m_UnitInfo!.ID)],
            [
                .. _dispUnitList.Where(group => group.m_Type == DISP_UNIT.Owned).SelectMany(group => group.m_List)
                    .Where(IsListed).Select(unit => unit.ID),
            ],
        ];
        OpenUnit(card.m_UnitInfo!.Data, Array.Find(rows, row => row.Contains(card.m_UnitInfo.ID)) ?? []);
    }

    public void DeckSwapFocusUnit(Menu_Team_Unit deckCard)
    {
        DeckChanageUnit_Pop();
        Home.DeckSwapUnit(m_FocusUnit.GetTeamUnit(), deckCard);
    }

    public void DeckChanageUnit_Pop()
    {
        if (!IsActive_ChangeUnit())
        {
            return;
        }

        m_ScrollView.Vertical = true;
        m_FocusUnit.Close();
        m_UnitStatus.Close();
        m_ChangeUnitRoot.Active = false;
        DragNixSign(isPlacing: false);
        Home.SetDragStop(false);
        if (_isListDue)
        {
            FollowWindow();
        }
    }

    /// <param name="side">From where the window slides in, see <see cref="PresetAnimWindow.SlideOpen"/>; 0 if it opens by itself.</param>
    private static void OpenUnit(T_UNIT_DATA unit, int[] row, int side = 0)
    {
        var window = Home.PopProfileUnit(unit);
        if (side != 0)
        {
            window.SlideOpen(side);
        }

        if (row.Length > 1)
        {
            var place = Array.IndexOf(row, unit.m_UnitID);
            window.SetSlideAction(move => OpenUnit(User.FindHaveUnitID(row[(place + move + row.Length) % row.Length])!, row, side: move));
        }
    }

    private void PickCard(Menu_Team_Unit card, bool withMenu)
    {
        m_ScrollView.Stop();
        m_ScrollView.Vertical = false;
        m_ChangeUnitRoot.Active = true;
        m_FocusUnit.Close();
        m_FocusUnit.Open(card, withMenu);
        m_UnitStatus.Open(m_FocusUnit.GetTeamUnit());
        DragNixSign(isPlacing: true);
    }

    /// <summary>While a unit is being placed, those that must stay in the deck don't react.</summary>
    private void DragNixSign(bool isPlacing)
    {
        foreach (var card in _deckCards)
        {
            card.SetRaycastTarget(!isPlacing || card.IsReplaceable);
        }
    }
}
