using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>A player's battle statistics.</summary>
public static class BattleStatistics
{
    private const int RecentOpponents = 10;

    /// <summary>Adds a battle to the player's victories, defeats and draws.</summary>
    /// <param name="hasLeft">Players who leave a battle lose it, but don't get an easier opponent for that.</param>
    public static void Count(Player player, eBattleType type, eBattleResult result, bool hasLeft = false)
    {
        var battles = player.Battles(type);
        if (AppDateTime.IsBlockTypeReset(eBlockType.PERIOD_WEEK, battles.m_UpdateDatetime))
        {
            battles.m_WeeklyCount = 0;
        }

        battles.m_WeeklyCount++;
        battles.m_UpdateDatetime = AppDateTime.GetNowToString();
        battles.m_Win += result == eBattleResult.WIN ? 1 : 0;
        battles.m_Lose += result == eBattleResult.LOSE ? 1 : 0;
        battles.m_Draw += result == eBattleResult.DRAW ? 1 : 0;
        battles.m_WinningStreak = result == eBattleResult.WIN ? battles.m_WinningStreak + 1 : 0;
        if (!hasLeft)
        {
            battles.m_LossingStreak = result == eBattleResult.LOSE ? battles.m_LossingStreak + 1 : 0;
        }
    }

    /// <summary>Returns the change of the player's points; 0 outside the arena.</summary>
    public static int CountPoints(Player player, eBattleType type, eBattleResult result, Player? opponent) =>
        type == eBattleType.ARENA ? Arena.Finish(player, result, (opponent ?? player).Arena.m_Point) : 0;

    /// <summary>Matchmaking avoids the latest opponents.</summary>
    public static void Remember(Player player, int opponentID)
    {
        var matching = player.Data.m_T_MATCHING;
        matching.m_PublicArray = [.. matching.m_PublicArray.Where(id => id != opponentID).TakeLast(RecentOpponents - 1), opponentID];
        matching.m_PublicJson = JsonHelper.ArryToJson(matching.m_PublicArray);
    }
}
