using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>A place in a rank that earns a reward; place 0 is for having risen out of it at once. Its public fields are stored.</summary>
public sealed class ArenaPrize
{
    public int RankID;
    public int Place;

    /// <summary>Those that the season was played with.</summary>
    public int Points;

    /// <summary>What the arena's record says that still waits for the player; none when nothing does.</summary>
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

    /// <summary>Puts aside what waits, before something new takes its place in the arena's record.</summary>
    public static void Keep(Player player)
    {
        if (Pending(player.Arena) is { } prize && !ComputerPlayers.IsComputer(player.ID))
        {
            player.Prizes.Add(prize);
        }
    }
}
