using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>The cards of the player, and the order in which they come to the hand.</summary>
public sealed partial class Battle_Player
{
    /// <summary>Cards in the hand.</summary>
    public const int c_SelectDeckSlot = 5;

    /// <summary>King, healer and guard stand on the field from the start, and have no card.</summary>
    public const int MainUnits = 3;

    internal const int NotFromHand = -1;

    /// <summary>The hand by its slots, then the next card, then those that wait.</summary>
    public readonly List<UNIT_INFO> m_BattleDeck = [];

    /// <summary>A card was played since the last one was chosen.</summary>
    public bool m_UnitPutEndFlg { get; set; }

    /// <summary>The player at this client drags a card.</summary>
    public bool IsDragDeckUnit { get; set; }

    /// <summary>The player at this client has chosen a card by hand.</summary>
    public bool IsDeckSelected { get; set; }

    private int HandCount => Math.Min(m_BattleDeck.Count, c_SelectDeckSlot);

    public void SetupDeck()
    {
        m_BattleDeck.Clear();
        m_BattleDeck.AddRange(m_EntryUnitList.Skip(MainUnits));
    }

    /// <summary>Pays for the card and plays it. Whoever calls has seen that there is enough to pay with.</summary>
    public void SetStageUnit(UNIT_INFO card, Vec2 pos)
    {
        SubActionPower(card.ParamCalc.m_Cost);
        SliceDeck_Slot(card, pos);
    }

    /// <summary>Plays the card for nothing.</summary>
    public void SliceDeck_Slot(UNIT_INFO card, Vec2 pos)
    {
        m_UnitPutEndFlg = true;
        AISelectedCard = null;
        var place = m_BattleDeck.IndexOf(card);
        SyncAddStageUnit(
            new AddUnitData(card, pos) { _tap_exec_flag = !Context.IsTutorial || Context.m_AddUnitTapExecFlg },
            place < c_SelectDeckSlot ? place : NotFromHand);
        Context.Show.CardLeavesHand(this, card, pos);
        MoveToEnd(place);
    }

    /// <summary>A lesson plays the first card of that unit there.</summary>
    public void TutorialPutUnit(int unitID, Vec2 pos)
    {
        if (m_BattleDeck.Find(card => card.ID == unitID) is { } card)
        {
            SliceDeck_Slot(card, pos);
        }
    }

    /// <summary>A card was played and paid for at another client, or once upon a time.</summary>
    private void ReplaySliceDeckSlot(int slot)
    {
        if (slot >= 0 && slot < HandCount)
        {
            SubActionPower(m_BattleDeck[slot].ParamCalc.m_Cost);
            MoveToEnd(slot);
        }
    }

    /// <summary>The next card takes a played card's slot in the hand; the rest of the hand stays as it is.</summary>
    private void MoveToEnd(int place)
    {
        if (place < 0)
        {
            return;
        }

        var card = m_BattleDeck[place];
        if (place >= c_SelectDeckSlot)
        {
            m_BattleDeck.RemoveAt(place);
            m_BattleDeck.Add(card);
        }
        else if (m_BattleDeck.Count > c_SelectDeckSlot)
        {
            m_BattleDeck[place] = m_BattleDeck[c_SelectDeckSlot];
            m_BattleDeck.RemoveAt(c_SelectDeckSlot);
            m_BattleDeck.Add(card);
        }
    }
}
