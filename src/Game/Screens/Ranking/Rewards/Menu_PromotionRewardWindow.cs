using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// Shows the rewards of the next rank. Players in the two lowest ranks see this instead of a ranking, which these don't have.
/// </summary>
public sealed class Menu_PromotionRewardWindow : Menu_PopupWindowBase
{
    public Picture m_RankIcon;
    public Label m_RankName;
    public Label m_TextMessage;
    public ShortList m_ItemReward;

    public void Setup(int rankID)
    {
        m_RankIcon.Sprite = AppManager.Resource.GetResAtlasSpr(eAtlas.ARENA_RANK, rankID);
        m_RankName.Text = M_ARENA_BATTLE_LIST.Instance.FindID(rankID)?.GetName() ?? "";
        m_TextMessage.Text = M_MESSAGE_MULTI_DICT.GetText(rankID == 1 ? "mesRankingPresent_Info2" : "mesRankingPresent_Info3");
        var call = new SERVER_TASK_PROMOTION_REWARD_LIST();
        call.RequestData(rankID);
        Ask(call, Show);
    }

    private void Show(SERVER_TASK_PROMOTION_REWARD_LIST answer)
    {
        var rewards = answer.m_M_ARENA_RANK_REWARD_LIST.Where(row => row.m_RankPos == 0)
            .SelectMany(row => row.m_ApplyTypeArray.Zip(row.m_ApplyIDArray, row.m_ApplyNumArray));
        m_ItemReward.Fill(
            rewards,
            (Small_Prize prize, (eApplyType Type, int ID, int Count) reward) => prize.Setup(reward.Type, reward.ID, reward.Count));
    }
}
