namespace Quillmoor.Records;

/// <summary>The rewards for promotion to a rank.</summary>
public sealed class SERVER_TASK_PROMOTION_REWARD_LIST() : RankRewardTask("PromotionReward");
