using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Lists the rewards for a rank's places at the end of a season.</summary>
public sealed class Menu_RankingRewardWindow : Menu_PopupWindowBase
{
    public Picture m_RankIcon;
    public Label m_RankName;
    public ShortList m_ListNode;

    public void Setup(int rankID)
    {
        var rank = M_ARENA_BATTLE_LIST.Instance.FindID(rankID);
        m_RankIcon.Sprite = AppManager.Resource.GetResAtlasSpr(eAtlas.ARENA_RANK, rankID);
        m_RankIcon.Get<PresetHelpWindow>().SetRankMessage(rankID, HelpLabel.RankTypeBitFlag.PROMOTED | HelpLabel.RankTypeBitFlag.DEMOTED);
        m_RankName.Text = rank?.GetName() ?? "";
        var call = new SERVER_TASK_RANK_REWARD_LIST();
        call.RequestData(rankID);
        Ask(call, answer => m_ListNode.Fill(
            PlaceBand.Of(answer.m_M_ARENA_RANK_REWARD_LIST, rank?.m_PromotedValue ?? 0).Index(),
            (Menu_RankingRewardContent row, (int Index, PlaceBand Band) item) => row.Setup(item.Index, item.Band)));
    }
}
