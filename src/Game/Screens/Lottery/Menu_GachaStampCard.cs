using System.Numerics;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A stamp card, with a place and a reward for each stamp.</summary>
public sealed class Menu_GachaStampCard : Component
{
    /// <summary>Places per row; with more, the card has two smaller rows.</summary>
    private const int Row = 5;

    private const int MostPlaces = 2 * Row;
    private const float SmallerPlaces = 0.72f;

    public Label m_Title;
    public ShortList m_Places;

    /// <summary>Shows a card with the player's current stamps.</summary>
    public void Setup(GACHA_DATA lottery, M_GACHA_STAMP card, int cards) =>
        Setup(card, cards, StampCards.StampsOn(lottery, card, cards), card.m_No == StampCards.CurrentNumber(lottery, cards));

    /// <param name="isCurrent">Whether to highlight the next place.</param>
    public IReadOnlyList<Menu_GachaStampPlace> Setup(M_GACHA_STAMP card, int cards, int stamps, bool isCurrent)
    {
        m_Title.Text = M_MESSAGE_MULTI_DICT.GetText("mesGacha_Card", card.m_No + 1, cards);
        var size = card.m_ApplyIDArray.Length > Row ? SmallerPlaces : 1;
        m_Places.Node.LocalScale = new Vector3(size, size, 1);
        return m_Places.Fill(
            Enumerable.Range(0, Math.Min(card.m_ApplyIDArray.Length, MostPlaces)),
            (Menu_GachaStampPlace place, int i) => place.Setup(card, i, isStamped: i < stamps, isNext: isCurrent && i == stamps));
    }
}
