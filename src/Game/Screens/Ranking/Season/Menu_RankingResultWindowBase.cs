using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// Requests the season's result and contains its windows. It is destroyed when they are closed, or if there is no result.
/// </summary>
public sealed class Menu_RankingResultWindowBase : Component, IHoldsPlayer
{
    protected override void OnStart()
    {
        var call = new SERVER_TASK_RANK_RESULT_LIST();
        UnseenRewards.Expect(call);
        call.RequestData();
        AppManager.Server.Ask(this, call, Show);
    }

    protected override void OnStep()
    {
        if (Node.Children.Count == 0 && AppManager.Server.IsTaskEnd())
        {
            Node.Destroy();
        }
    }

    private void Show(SERVER_TASK_RANK_RESULT_LIST answer)
    {
        var flag = (eRankingRewardFlag)answer.m_RankingRewardFlag;
        Menu_RankingResultWindow.Show(Node, answer.m_T_ARENA_RANK, answer.m_RewardList, flag, answer.m_PromotedValue);
        if (flag != eRankingRewardFlag.GaveReward)
        {
            // The result may be from an earlier season than the player's last one, and has taken its place here.
            AppManager.UserData.LoadUserData();
        }
    }
}
