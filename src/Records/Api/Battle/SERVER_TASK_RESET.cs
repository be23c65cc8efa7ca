namespace Quillmoor.Records;

/// <summary>Resets the daily limit of battle rewards for a price.</summary>
public sealed class SERVER_TASK_RESET() : PlayerTask("Battle", "RewardReset")
{
    public List<M_REWARD_APPLY> m_RewardData = [];
}
