namespace Quillmoor.Records;

/// <summary>The rewards for the places in a rank's ranking.</summary>
public sealed class SERVER_TASK_RANK_REWARD_LIST() : RankRewardTask("Reward");
