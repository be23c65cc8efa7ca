namespace Quillmoor.Records;

/// <summary>Buys a new day's share of battle rewards.</summary>
public sealed class SERVER_TASK_RESET() : AnswerTask("Battle", "RewardReset")
{
    public List<M_REWARD_APPLY> m_RewardData = [];

    public override void ResponseJson(string json)
    {
        base.ResponseJson(json);
        UpdateUserData(json);
    }
}
