using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>All that a lottery can bring, with its chances, and all its stamp cards.</summary>
public sealed class Menu_GachaProbabilityPopup : Menu_PopupWindowBase
{
    private const float PartHeight = 92;
    private const float ClassHeight = 76;
    private const float UnitHeight = 108;
    private const float CardHeight = 330;

    public Label m_Title;
    public LongList m_List;

    public void Setup(GACHA_DETAIL lottery)
    {
        m_Title.Text = lottery.m_GachaData.m_M_GACHA.GetTitle();
        var cards = lottery.m_GachaStamp;
        IEnumerable<Entry> entries =
        [
            .. lottery.m_LastOfSetList.Count == 0
                ? Units(lottery.m_RewardList)
                : [Part("mesGacha_Rates_Each"), .. Units(lottery.m_RewardList), Part("mesGacha_Rates_Last"), .. Units(lottery.m_LastOfSetList)],
            .. cards.Select(card => new Entry(CardHeight, row => row.ShowCard(lottery.m_GachaData, card, cards.Count))),
        ];
        m_List.Fill(entries, (Menu_GachaRateRow row, Entry entry) => entry.Show(row), entry => entry.Height);

        static Entry Part(string label) => new(PartHeight, row => row.ShowPart(label));

        IEnumerable<Entry> Units(IEnumerable<M_REWARD_APPLY> held) =>
            LotteryOdds.Of(lottery.m_GachaData.m_M_GACHA, held, AppManager.UserData.GetUnitRemain)
                .GroupBy(line => line.Unit.m_ClassID)
                .SelectMany(group => group.Select(line => new Entry(UnitHeight, row => row.ShowUnit(line)))
                    .Prepend(new Entry(ClassHeight, row => row.ShowClass(group.Key))));
    }

    private sealed record Entry(float Height, Action<Menu_GachaRateRow> Show);
}
