using System.Collections;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Shows the change of the player's rank: the old medal is replaced by the new one, or polished if the rank stays.</summary>
[UsesAnimation(Sets = "result end", States = "leave")]
public sealed class UI_ArenaRankPerformance : Ceremony, IHoldsPlayer
{
    private const float TapWaitTime = 3;

    public Picture m_Icon;
    public Picture m_IconBefore;
    public Label m_RankName;
    public Label m_TacName;

    /// <summary>What a promotion in the middle of a season unlocks.</summary>
    public Label m_TextImmediate;

    public Animator m_Animator;

    /// <summary>Tells the player to tap.</summary>
    public Animator m_Next;

    public static void Show(Node parent, T_ARENA_RANK arena, eRankingRewardFlag change) =>
        Menu_PopupWindowBase.CreatePrefab(parent, "UI_Arena_Rank_performance").Get<UI_ArenaRankPerformance>().Setup(arena, change);

    public void Setup(T_ARENA_RANK arena, eRankingRewardFlag change)
    {
        var before = change switch
        {
            eRankingRewardFlag.Promoted or eRankingRewardFlag.Immediate => arena.m_RankID - 1,
            eRankingRewardFlag.Demoted => arena.m_RankID + 1,
            _ => arena.m_RankID,
        };
        m_Icon.Sprite = AppManager.Resource.GetResAtlasSpr(eAtlas.ARENA_RANK, arena.m_RankID);
        m_IconBefore.Sprite = AppManager.Resource.GetResAtlasSpr(eAtlas.ARENA_RANK, before);
        m_RankName.Text = M_ARENA_BATTLE_LIST.Instance.FindID(arena.m_RankID)?.GetName() ?? "";
        m_TacName.Text = arena.GetTacName(AppManager.UserData.m_T_USER_PROFILE);
        m_TextImmediate.Text = change != eRankingRewardFlag.Immediate ? "" : M_MESSAGE_MULTI_DICT.GetText(arena.m_RankID switch
        {
            2 => "mesRanking_Rankup_note1",
            3 => "mesRanking_Rankup_note2",
            _ => "mesRanking_Rankup_note3",
        });
        m_Animator.SetInt("result", (int)change - 1);
        if (change == eRankingRewardFlag.Promoted)
        {
            RequestStoreReview.Request(RequestStoreReview.eCheckType.ARENA_RANKUP);
        }

        Run(Play(change is eRankingRewardFlag.Promoted or eRankingRewardFlag.Immediate));
    }

    private IEnumerator Play(bool isPromoted)
    {
        yield return Wait.Seconds(TapWaitTime);

        // By now the player has seen the new rank.
        UnseenRewards.TakeRank();
        m_Next.SetBool("tap_on", true);
        yield return UntilTap();
        m_Animator.SetBool("end", true);
        yield return Wait.Until(() => m_Animator.State() is { Name: "leave", IsOver: true });
        Node.Destroy();
        if (isPromoted)
        {
            Menu_OneshotTutorial.Create(EMessageType.eRankUp001);
            Menu_OneshotTutorial.Create(EMessageType.eRankUp002);
        }
    }
}
