using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>The player's progress on the stamp cards of a lottery.</summary>
public static class StampCards
{
    /// <summary>Whether draws are stamped on cards. A lottery for stamps without cards is like the others.</summary>
    public static bool Has(GACHA_DETAIL lottery) =>
        lottery.m_GachaData.m_M_GACHA.m_GachaType == M_GACHA.eType.STAMP && lottery.m_GachaStamp.Count > 0;

    /// <summary>The last card is followed by the first one.</summary>
    public static int CurrentNumber(GACHA_DATA lottery, int cards) => (lottery.m_T_BLOCK?.m_Step ?? 0) % cards;

    public static M_GACHA_STAMP Current(GACHA_DATA lottery, IReadOnlyList<M_GACHA_STAMP> cards) => cards[CurrentNumber(lottery, cards.Count)];

    /// <summary>Number of stamps on a card: cards before the current one are full, later ones empty.</summary>
    public static int StampsOn(GACHA_DATA lottery, M_GACHA_STAMP card, int cards)
    {
        var current = CurrentNumber(lottery, cards);
        return card.m_No < current ? card.m_ApplyIDArray.Length
            : card.m_No == current ? lottery.m_T_BLOCK?.m_Reference ?? 0
            : 0;
    }

    /// <summary>
    /// The card stamped by the last draw, and its number of stamps before. If that card is full, the next one is already the current one.
    /// </summary>
    public static (M_GACHA_STAMP Card, int Before, bool IsFull) LastStamp(GACHA_DATA lottery, IReadOnlyList<M_GACHA_STAMP> cards)
    {
        var counter = lottery.m_T_BLOCK!;
        if (counter.m_Reference > 0)
        {
            return (Current(lottery, cards), counter.m_Reference - 1, false);
        }

        var full = cards[(counter.m_Step - 1 + cards.Count) % cards.Count];
        return (full, full.m_ApplyIDArray.Length - 1, true);
    }
}
