using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>A band of places with what it earns, one line for each item.</summary>
public sealed class Menu_RankingRewardContent : Component
{
    private const float Margin = 26;

    public Label m_PlateRankingText;
    public ShortList m_IconItem;

    /// <param name="index">When it fades in.</param>
    public void Setup(int index, PlaceBand band)
    {
        Node.GetOrAdd<PresetAnimCanvasGroup>().PlayFadeIn(index);
        m_PlateRankingText.Text = band.Describe();
        m_IconItem.Fill(
            band.Reward.m_ApplyIDArray.Zip(band.Reward.m_ApplyNumArray),
            (Menu_RankingRewardItem line, (int ID, int Count) item) => line.Setup(item.ID, item.Count));
        Node.Size = Node.Size with { Y = Margin + m_IconItem.Get<Layout>().PreferredSize.Y };
    }
}
