namespace Quillmoor.Records;

/// <summary>Buys a new day's share of battle rewards.</summary>
public sealed class SERVER_TASK_RESET() : PlayerTask("Battle", "RewardReset")
{
    public List<M_REWARD_APPLY> m_RewardData = [];
}
