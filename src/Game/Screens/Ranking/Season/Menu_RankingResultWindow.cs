using System.Collections;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// Shows a season's result, or a promotion in the middle of one: first the place or the points, then the rewards one by one. A tap
/// continues with the change of the player's rank.
/// </summary>
[UsesAnimation(Sets = "start tap", Awaits = "end")]
public sealed class Menu_RankingResultWindow : Ceremony, IHoldsPlayer
{
    private const float TapWaitTime = 2;
    private const float BetweenRewards = 0.1f;

    /// <summary>Places up to this one have a sparkle effect.</summary>
    private const int LastGreatPlace = 50;

    public Label m_Title;

    /// <summary>The rank in which the season was played.</summary>
    public Picture m_Icon;

    public Label m_RankName;
    public Label m_Ranking;
    public PlaceRoll m_Roll;
    public Node m_Wreath;
    public Label m_Point;
    public Node m_EfectKira;
    public Node m_TextNoReward;

    /// <summary>Child k contains the places for k + 1 rewards.</summary>
    public Node m_ItemReward;

    public Label m_TextImmediateWinNum;
    public Label m_TextImmediatePoint;
    public Animator m_Animator;

    /// <summary>Tells the player to tap.</summary>
    public Animator m_Next;

    /// <summary>Shows a result below a node, if there is one.</summary>
    public static void Show(Node parent, T_ARENA_RANK arena, List<M_REWARD_APPLY> rewards, eRankingRewardFlag flag, int promotedValue)
    {
        // Prevents the result from being shown twice.
        AppManager.UserData.m_T_ARENA_RANK.m_RankingRewardFlag = eRankingRewardFlag.GaveReward;
        if (flag != eRankingRewardFlag.GaveReward)
        {
            UnseenRewards.KeepRank(new UnseenRank
            {
                m_Arena = arena, m_Rewards = rewards, m_Flag = flag, m_PromotedValue = promotedValue,
            });
            Menu_PopupWindowBase.CreatePrefab(parent, "Menu_Rankingresult_window").Get<Menu_RankingResultWindow>()
                .Setup(arena, rewards, flag, promotedValue);
        }
    }

    public void Setup(T_ARENA_RANK arena, List<M_REWARD_APPLY> rewards, eRankingRewardFlag flag, int promotedValue)
    {
        if (flag == eRankingRewardFlag.Immediate)
        {
            ShowPromotion(arena, promotedValue);
        }
        else
        {
            ShowSeason(arena, rewards.Count > 0);
        }

        World.FindFirst<IScenePopups>()?.RefreshAll();
        Run(Play(arena, rewards, flag));
    }

    /// <param name="hasReward">Players who were away for a long time haven't played, but may still receive earlier rewards.</param>
    private void ShowSeason(T_ARENA_RANK arena, bool hasReward)
    {
        var hasPlayed = arena.m_LastSeasonPoint != 0;
        m_Title.Text = M_MESSAGE_MULTI_DICT.GetText("mesSeason_Title");
        m_Icon.Sprite = AppManager.Resource.GetResAtlasSpr(eAtlas.ARENA_RANK, arena.m_LastSeasonRank);
        m_RankName.Text = M_ARENA_BATTLE_LIST.Instance.FindID(arena.m_LastSeasonRank)?.GetName() ?? "";
        m_Ranking.Text = M_MESSAGE_MULTI_DICT.GetText("mesSeason_Ranking_outside");
        m_Roll.Setup(hasPlayed ? arena.m_LastSeasonRanking : 0);
        m_Point.Text = M_MESSAGE_MULTI_DICT.GetText("mesMatching_Points", arena.m_LastSeasonPoint);
        m_Wreath.Active = hasPlayed;
        m_EfectKira.Active = hasPlayed && arena.m_LastSeasonRanking <= LastGreatPlace;
        m_TextNoReward.Active = !hasPlayed && !hasReward;
    }

    /// <param name="value">The points or wins that promoted the player; 0 if the server doesn't tell them.</param>
    private void ShowPromotion(T_ARENA_RANK arena, int value)
    {
        // Promotion from the first rank depends on wins instead of points.
        var byWins = arena.m_RankID == 2;
        value = value > 0 ? value : M_ARENA_BATTLE_LIST.Instance.FindID(arena.m_RankID - 1)?.m_PromotedValue ?? 0;
        m_Title.Text = M_MESSAGE_MULTI_DICT.GetText("mesRanking_Immediate");
        m_Animator.SetInt("start", byWins ? 2 : 1);
        m_TextImmediateWinNum.Text = M_MESSAGE_MULTI_DICT.GetText("mesRanking_win_Clear", value);
        m_TextImmediatePoint.Text = M_MESSAGE_MULTI_DICT.GetText("mesRanking_pt_Clear", value);
        m_TextNoReward.Active = false;
    }

    private IEnumerator Play(T_ARENA_RANK arena, List<M_REWARD_APPLY> rewards, eRankingRewardFlag flag)
    {
        yield return Until(() => m_Animator.GetBool("end"), () => m_Animator.SetBool("tap", true));
        var shown = ShowRewards(rewards, isHurried: m_Animator.GetBool("tap"));
        yield return Until(() => shown.All(reward => reward.IsNext), () => shown.ForEach(reward => reward.Tap(true)));
        yield return Wait.Seconds(TapWaitTime);
        m_Next.SetBool("tap_on", true);
        yield return UntilTap();
        UI_ArenaRankPerformance.Show(Node.Parent!, arena, flag);
        Node.Destroy();
    }

    private List<Battle_ResultRewardContent> ShowRewards(List<M_REWARD_APPLY> rewards, bool isHurried)
    {
        var count = Math.Min(rewards.Count, m_ItemReward.Children.Count);
        if (count == 0)
        {
            return [];
        }

        return
        [
            .. m_ItemReward.Children[count - 1].Children.Select((place, i) =>
            {
                var reward = Battle_ResultRewardContent.CreateSetup(place);
                reward.Setup(rewards[i], isHurried ? 0 : i * BetweenRewards, 1, dataFlag: true, isEnableHelp: true);
                reward.Tap(isHurried);
                return reward;
            }),
        ];
    }
}
