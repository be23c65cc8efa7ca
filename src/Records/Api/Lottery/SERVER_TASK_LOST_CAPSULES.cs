namespace Quillmoor.Records;

/// <summary>Asks again for the contents of capsules whose answer was lost. Empty if the server never received the request.</summary>
public sealed class SERVER_TASK_LOST_CAPSULES : AnswerTask
{
    public List<M_REWARD_APPLY> m_RewardList = [];

    /// <summary>Used by treasure capsules.</summary>
    public List<M_REWARD_APPLY> m_RewardData = [];

    public SERVER_TASK_LOST_CAPSULES(string request) : base("Recall")
    {
        SetParam(AppConfigParam.ID, request);
    }
}
