namespace Quillmoor.Records;

/// <summary>The missions. The constructor already queues the call.</summary>
public sealed class SERVER_TASK_MISSION_LIST : AnswerTask
{
    public List<QUEST_DATA> m_QuestList = [];
    public List<M_GIFT_REWARD> m_RewardList = [];

    public SERVER_TASK_MISSION_LIST() : base("Quest", "List")
    {
        Request();
    }
}
