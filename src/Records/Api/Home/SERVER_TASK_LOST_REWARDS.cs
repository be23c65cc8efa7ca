namespace Quillmoor.Records;

/// <summary>
/// Asks again for the rewards of a request whose answer was lost: those of capsules, or of a change of rank. Empty if the server never
/// received the request, or answered it too long ago.
/// </summary>
public sealed class SERVER_TASK_LOST_REWARDS : AnswerTask
{
    public List<M_REWARD_APPLY> m_RewardList = [];

    /// <summary>Used by stamp capsules.</summary>
    public List<M_REWARD_APPLY> m_StampList = [];

    /// <summary>Used by treasure capsules.</summary>
    public List<M_REWARD_APPLY> m_RewardData = [];

    public T_ARENA_RANK m_T_ARENA_RANK = new();

    /// <summary>An <see cref="eRankingRewardFlag"/>.</summary>
    public int m_RankingRewardFlag;

    public int m_PromotedValue;

    public SERVER_TASK_LOST_REWARDS(string request) : base("Recall")
    {
        IsOptional = true;
        SetParam(AppConfigParam.ID, request);
    }
}
