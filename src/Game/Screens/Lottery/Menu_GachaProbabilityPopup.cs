using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Lists the possible results of a lottery with their chances, and all its stamp cards.</summary>
public sealed class Menu_GachaProbabilityPopup : Menu_PopupWindowBase
{
    public Label m_Title;
    public LongList m_List;

    public void Setup(GACHA_DETAIL lottery)
    {
        m_Title.Text = lottery.m_GachaData.m_M_GACHA.GetTitle();
        var cards = lottery.m_GachaStamp;
        var model = m_List.Model<Menu_GachaRateRow>();
        IEnumerable<Entry> entries =
        [
            .. lottery.m_LastOfSetList.Count == 0
                ? Units(lottery.m_RewardList)
                : [Part("mesGacha_Rates_Each"), .. Units(lottery.m_RewardList), Part("mesGacha_Rates_Last"), .. Units(lottery.m_LastOfSetList)],
            .. cards.Select(card => new Entry(model.m_CardPlace, row => row.ShowCard(lottery.m_GachaData, card, cards.Count))),
        ];
        m_List.Fill(entries, (Menu_GachaRateRow row, Entry entry) => entry.Show(row), entry => entry.Face.Size.Y);

        Entry Part(string label) => new(model.m_Part, row => row.ShowPart(label));

        IEnumerable<Entry> Units(IEnumerable<M_REWARD_APPLY> held) =>
            LotteryOdds.Of(lottery.m_GachaData.m_M_GACHA, held, AppManager.UserData.GetUnitRemain)
                .GroupBy(line => line.Unit.m_ClassID)
                .SelectMany(group => group.Select(line => new Entry(model.m_Chara, row => row.ShowUnit(line)))
                    .Prepend(new Entry(model.m_ClassIndex, row => row.ShowClass(group.Key))));
    }

    /// <param name="Face">The part of the row to show, which determines the row's height.</param>
    private sealed record Entry(Node Face, Action<Menu_GachaRateRow> Show);
}
