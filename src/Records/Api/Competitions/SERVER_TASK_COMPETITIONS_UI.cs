namespace Quillmoor.Records;

/// <summary>The options that the host of a competition can choose from.</summary>
public sealed class SERVER_TASK_COMPETITIONS_UI() : AnswerTask("Competitions", "GetUIData")
{
    /// <summary>Value of remainStop for the host's prizes. It is 0 for everybody's prizes, and the place for the winners'.</summary>
    public const int HostPlace = -1;

    public M_COMPETITIONS m_CompetitionsUI = new();
    public List<M_REWARD_APPLY> m_RewardList = [];

    public override void ResponseJson(string json)
    {
        base.ResponseJson(json);
        m_CompetitionsUI.JsonToArray();
    }
}
