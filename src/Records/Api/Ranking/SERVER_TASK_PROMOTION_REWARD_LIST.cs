namespace Quillmoor.Records;

/// <summary>What rising to a rank earns.</summary>
public sealed class SERVER_TASK_PROMOTION_REWARD_LIST() : RankRewardTask("PromotionReward");
