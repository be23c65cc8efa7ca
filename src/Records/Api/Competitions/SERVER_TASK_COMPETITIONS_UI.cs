namespace Quillmoor.Records;

/// <summary>What the host of a competition can choose from.</summary>
public sealed class SERVER_TASK_COMPETITIONS_UI() : AnswerTask("Competitions", "GetUIData")
{
    /// <summary>Stands in remainStop of the host's prizes. Everybody's have 0, those of the winners their place.</summary>
    public const int HostPlace = -1;

    public M_COMPETITIONS? m_CompetitionsUI;
    public List<M_REWARD_APPLY> m_RewardList = [];

    public override void ResponseJson(string json)
    {
        base.ResponseJson(json);
        m_CompetitionsUI?.JsonToArray();
    }
}
