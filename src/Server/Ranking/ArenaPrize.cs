using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>
/// A place in a rank that earns a reward; place 0 is for a promotion during the season. Its public fields are serialised.
/// </summary>
public sealed class ArenaPrize
{
    public int RankID;
    public int Place;

    /// <summary>The points at the end of the season.</summary>
    public int Points;

    /// <summary>The reward that is still waiting according to the arena's record; null if there is none.</summary>
    public static ArenaPrize? Pending(T_ARENA_RANK arena) => arena.m_RankingRewardFlag switch
    {
        eRankingRewardFlag.GaveReward => null,
        eRankingRewardFlag.Immediate => new ArenaPrize { RankID = arena.m_RankID - 1 },
        _ => arena.m_LastSeasonRanking <= 0 ? null : new ArenaPrize
        {
            RankID = arena.m_LastSeasonRank,
            Place = arena.m_LastSeasonRanking,
            Points = arena.m_LastSeasonPoint
        }
    };

    /// <summary>Saves the waiting reward before the arena's record is overwritten.</summary>
    public static void Keep(Player player)
    {
        if (Pending(player.Arena) is { } prize && !ComputerPlayers.IsComputer(player.ID))
        {
            player.Prizes.Add(prize);
        }
    }
}
