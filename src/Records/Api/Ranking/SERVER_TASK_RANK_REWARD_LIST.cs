namespace Quillmoor.Records;

/// <summary>What the places in a rank's ranking earn.</summary>
public sealed class SERVER_TASK_RANK_REWARD_LIST() : RankRewardTask("Reward");
