using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>What has become of the player's rank, and what it brought, as long as they haven't seen it. Its public fields are stored.</summary>
public sealed class UnseenRank
{
    public T_ARENA_RANK m_Arena = new();
    public List<M_REWARD_APPLY> m_Rewards = [];
    public eRankingRewardFlag m_Flag;
    public int m_PromotedValue;
}
