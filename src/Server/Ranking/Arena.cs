using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>Updates players' points, ranks and titles in the arena.</summary>
public static class Arena
{
    private const int BasePoints = 20;
    private const int PointsPerDifference = 20;
    private const int MostExtraPoints = 10;
    private const int TitleOfRanks = 1;

    /// <summary>Counts the battle for the player. Returns the change of points.</summary>
    public static int Finish(Player player, eBattleResult result, int opponentPoints)
    {
        var arena = player.Arena;
        var change = arena.m_RankID < T_ARENA_RANK.FirstRankWithPoints ? 0 : PointsFor(arena, result, opponentPoints);
        arena.m_Point += change;
        arena.m_MaxPoint = Math.Max(arena.m_MaxPoint, arena.m_Point);
        arena.m_UpdateDatetime = AppDateTime.GetNowToString();
        player.Profile.m_TotalArenaPoint += Math.Max(change, 0);
        Promote(player);

        // Screens also show the points as an item.
        Holdings.Record(player, ITEM_ID.ARENA_POINT).m_Num = arena.m_Point;
        return change;
    }

    /// <summary>Moves the player to a rank, and gives the title of the best rank reached.</summary>
    public static void SetRank(Player player, int rankID)
    {
        var arena = player.Arena;
        arena.m_RankID = rankID;
        if (rankID > arena.m_MaxRankID)
        {
            (arena.m_MaxRankID, arena.m_MaxRanking) = (rankID, 0);
        }

        arena.m_TacNameID = M_TAC_NAME_LIST.Instance.GetList()
            .Where(title => title.m_Type == TitleOfRanks && title.m_Value <= arena.m_MaxRankID)
            .MaxBy(title => title.m_Value)?.m_TacNameID ?? arena.m_TacNameID;
    }

    /// <summary>The number of wins needed to get there.</summary>
    public static int WinsBehind(T_ARENA_RANK arena) => arena.m_RankID < T_ARENA_RANK.FirstRankWithPoints ? 0
        : (M_ARENA_BATTLE_LIST.Instance.FindID(1)?.m_PromotedValue ?? 0) + (arena.m_Point / BasePoints);

    /// <summary>Beating a stronger player brings more, losing to a weaker one costs more.</summary>
    private static int PointsFor(T_ARENA_RANK arena, eBattleResult result, int opponentPoints)
    {
        if (M_ARENA_BATTLE_LIST.Instance.FindID(arena.m_RankID) is not { } rank || result == eBattleResult.DRAW)
        {
            return 0;
        }

        var extra = Math.Clamp((opponentPoints - arena.m_Point) / PointsPerDifference, -MostExtraPoints, MostExtraPoints);
        return result == eBattleResult.WIN
            ? (int)((BasePoints + extra) * rank.m_PointRate_Win)
            : -Math.Min((int)((BasePoints - extra) * rank.m_PointRate_Lose), arena.m_Point);
    }

    /// <summary>Enough wins, or enough points, lead to the next rank at once. Computer players stay where they are.</summary>
    private static void Promote(Player player)
    {
        if (ComputerPlayers.IsComputer(player.ID))
        {
            return;
        }

        var arena = player.Arena;
        var hasPoints = arena.m_RankID >= T_ARENA_RANK.FirstRankWithPoints;
        var reached = hasPoints ? arena.m_Point : player.Data.GetBattleData(eBattleType.ARENA).m_Win;
        if (M_ARENA_BATTLE_LIST.Instance.FindID(arena.m_RankID) is { m_PromotedValue: > 0 } rank
            && reached >= rank.m_PromotedValue
            && M_ARENA_BATTLE_LIST.Instance.FindID(arena.m_RankID + 1) is not null)
        {
            ArenaPrize.Keep(player);
            SetRank(player, arena.m_RankID + 1);
            arena.m_ImmediatePromotedFlag = 1;
            arena.m_RankingRewardFlag = eRankingRewardFlag.Immediate;
        }
    }
}
