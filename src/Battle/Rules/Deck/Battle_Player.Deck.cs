using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>The player's cards, and the order in which they come into the hand.</summary>
public sealed partial class Battle_Player
{
    /// <summary>Number of cards in the hand.</summary>
    public const int c_SelectDeckSlot = 5;

    /// <summary>King, healer and guard are on the field from the start and have no cards.</summary>
    public const int MainUnits = 3;

    internal const int NotFromHand = -1;

    /// <summary>The hand by slots, then the next card, then the remaining ones.</summary>
    public readonly List<UNIT_INFO> m_BattleDeck = [];

    /// <summary>The same by the commands executed so far: a card that was just played is still in its slot.</summary>
    private readonly List<UNIT_INFO> _executedDeck = [];

    /// <summary>Whether a card was played since the last one was chosen.</summary>
    public bool m_UnitPutEndFlg { get; set; }

    /// <summary>Whether the local player drags a card.</summary>
    public bool IsDragDeckUnit { get; set; }

    /// <summary>Whether the local player has selected a card.</summary>
    public bool IsDeckSelected { get; set; }

    private int HandCount => Math.Min(m_BattleDeck.Count, c_SelectDeckSlot);

    public void SetupDeck()
    {
        m_BattleDeck.Clear();
        m_BattleDeck.AddRange(m_EntryUnitList.Skip(MainUnits));
        _executedDeck.Clear();
        _executedDeck.AddRange(m_BattleDeck);
    }

    /// <summary>Pays for the card and plays it. The caller has checked that the player can pay.</summary>
    public void SetStageUnit(UNIT_INFO card, Vec2 pos)
    {
        SubActionPower(card.ParamCalc.m_Cost);
        SliceDeck_Slot(card, pos);
    }

    /// <summary>Plays the card without paying.</summary>
    public void SliceDeck_Slot(UNIT_INFO card, Vec2 pos)
    {
        m_UnitPutEndFlg = true;
        AISelectedCard = null;
        var place = m_BattleDeck.IndexOf(card);
        SyncAddStageUnit(
            new AddUnitData(card, pos) { _tap_exec_flag = !Context.IsTutorial || Context.m_AddUnitTapExecFlg },
            place < c_SelectDeckSlot ? place : NotFromHand);
        Context.Show.CardLeavesHand(this, card, pos);
        MoveToEnd(m_BattleDeck, place);
    }

    /// <summary>Plays the first card of that unit for the tutorial.</summary>
    public void TutorialPutUnit(int unitID, Vec2 pos)
    {
        if (m_BattleDeck.Find(card => card.ID == unitID) is { } card)
        {
            SliceDeck_Slot(card, pos);
        }
    }

    /// <summary>Applies a card that was played at another client, or in a recorded battle.</summary>
    private void ReplaySliceDeckSlot(int slot)
    {
        if (slot >= 0 && slot < HandCount)
        {
            SubActionPower(m_BattleDeck[slot].ParamCalc.m_Cost);
            MoveToEnd(m_BattleDeck, slot);
        }
    }

    /// <summary>
    /// The card that a command plays from that slot. Its id isn't enough: an event may lend a unit that the player also has, at another level.
    /// </summary>
    private UNIT_INFO? TakeCard(int slot, int unitID)
    {
        if (slot >= c_SelectDeckSlot || _executedDeck.ElementAtOrDefault(slot) is not { } card || card.ID != unitID)
        {
            return null;
        }

        MoveToEnd(_executedDeck, slot);
        return card;
    }

    /// <summary>The next card takes the played card's slot in the hand; the other slots don't change.</summary>
    private static void MoveToEnd(List<UNIT_INFO> deck, int place)
    {
        if (place < 0)
        {
            return;
        }

        var card = deck[place];
        if (place >= c_SelectDeckSlot)
        {
            deck.RemoveAt(place);
            deck.Add(card);
        }
        else if (deck.Count > c_SelectDeckSlot)
        {
            deck[place] = deck[c_SelectDeckSlot];
            deck.RemoveAt(c_SelectDeckSlot);
            deck.Add(card);
        }
    }
}
