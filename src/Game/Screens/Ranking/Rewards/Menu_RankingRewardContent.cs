using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>A range of places with its rewards, one line for each.</summary>
public sealed class Menu_RankingRewardContent : Component
{
    private const float Margin = 26;

    public Label m_PlateRankingText;
    public ShortList m_IconItem;

    /// <param name="index">Its position in the list, for the order of fading in.</param>
    public void Setup(int index, PlaceBand band)
    {
        Node.GetOrAdd<PresetAnimCanvasGroup>().PlayFadeIn(index);
        m_PlateRankingText.Text = band.Describe();
        m_IconItem.Fill(
            band.Reward.m_ApplyIDArray.Zip(band.Reward.m_ApplyNumArray).Index(),
            (Menu_RankingRewardItem line, (int Index, (int ID, int Count) Reward) entry) =>
                line.Setup(band.Reward.m_ApplyTypeArray.ElementAtOrDefault(entry.Index), entry.Reward.ID, entry.Reward.Count));
        Node.Size = Node.Size with { Y = Margin + m_IconItem.Get<Layout>().PreferredSize.Y };
    }
}
