using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>How far the player has come with the stamp cards of a lottery.</summary>
public static class StampCards
{
    /// <summary>After the last card the first one comes again.</summary>
    public static int CurrentNumber(GACHA_DATA lottery, int cards) => (lottery.m_T_BLOCK?.m_Step ?? 0) % cards;

    public static M_GACHA_STAMP Current(GACHA_DATA lottery, IReadOnlyList<M_GACHA_STAMP> cards) => cards[CurrentNumber(lottery, cards.Count)];

    /// <summary>Stamps on a card: all on those before the current one, none on later ones.</summary>
    public static int StampsOn(GACHA_DATA lottery, M_GACHA_STAMP card, int cards)
    {
        var current = CurrentNumber(lottery, cards);
        return card.m_No < current ? card.m_ApplyIDArray.Length
            : card.m_No == current ? lottery.m_T_BLOCK?.m_Reference ?? 0
            : 0;
    }

    /// <summary>
    /// The card that a draw has just stamped, and how many stamps it had before. A full card has made way for the next one by then.
    /// </summary>
    public static (M_GACHA_STAMP Card, int Before, bool IsFull) LastStamp(GACHA_DATA lottery, IReadOnlyList<M_GACHA_STAMP> cards)
    {
        var counter = lottery.m_T_BLOCK;
        if (counter.m_Reference > 0)
        {
            return (Current(lottery, cards), counter.m_Reference - 1, false);
        }

        var full = cards[(counter.m_Step - 1 + cards.Count) % cards.Count];
        return (full, full.m_ApplyIDArray.Length - 1, true);
    }
}
