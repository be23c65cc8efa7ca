namespace Quillmoor.Records;

/// <summary>The player's result of the last season.</summary>
public sealed class SERVER_TASK_RANK_RESULT_LIST() : PlayerTask("UserRankingResult")
{
    public T_ARENA_RANK m_T_ARENA_RANK = new();
    public int m_RankingRewardFlag;
    public List<M_REWARD_APPLY> m_RewardList = [];
    public int m_PromotedValue;

    public bool RequestData() => Request();
}
