using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>The windows about seasons and ranks.</content>
public sealed partial class Scene_MenuCube
{
    public void ClickRanking() => PopRankingWindow("");

    [Jump("Ranking")]
    public void PopRankingWindow(JumpWords words) => PopRankingWindow($"{words.Number(0, -1)}:{words.Number(1, -1)}");

    /// <summary>The two lowest ranks have no ranking: their players see what the next rank brings.</summary>
    /// <param name="entry">Where the ranking opens, see <see cref="Menu_RankingWindow.SetupReturn"/>.</param>
    public void PopRankingWindow(string entry)
    {
        if (!entry.StartsWith("2:", StringComparison.Ordinal))
        {
            // Whoever comes back from watching a battle has pressed nothing.
            AppManager.Audio.PlaySE(eResSE.SE_SELECT_SIMPLE);
        }

        var rankID = AppManager.UserData.m_T_ARENA_RANK.m_RankID;
        if (rankID < T_ARENA_RANK.FirstRankedID)
        {
            PopupCreate<Menu_PromotionRewardWindow>().Setup(rankID);
        }
        else
        {
            PopupCreate<Menu_RankingWindow>().SetupReturn(entry);
        }
    }

    [Jump("RankingResult")]
    public void PopRankingResultWindow() => PopupCreate<Menu_RankingResultWindowBase>();
}
