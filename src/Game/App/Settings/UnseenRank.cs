using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A change of the player's rank, with its rewards, that the player hasn't seen yet. Its public fields are stored.</summary>
public sealed class UnseenRank
{
    public T_ARENA_RANK m_Arena = new();
    public List<M_REWARD_APPLY> m_Rewards = [];
    public eRankingRewardFlag m_Flag;
    public int m_PromotedValue;
}
