using Quillmoor.Records;
using static Quillmoor.Records.NewsFlag;

namespace Quillmoor.Server;

/// <summary>
/// Ends the arena's seasons: the best players of each ranked rank are promoted, the last ones demoted, and all start again without points.
/// Rewards wait until the player's client asks for them.
/// </summary>
public sealed class Season(Database database, PlayerStore players, GameTables tables, Rewards rewards)
{
    /// <summary>Days of a season on which computer players have gained points: all but the first.</summary>
    private const int DaysWithPoints = 6;

    /// <summary>On Mondays.</summary>
    private const int EndHour = AppDateTime.DailyResetHours;

    private static readonly TimeSpan Length = TimeSpan.FromDays(7);

    /// <summary>How far a new build may move the end hour without ending the running season, or starting one that ends at once.</summary>
    private static readonly TimeSpan Moved = TimeSpan.FromDays(1);

    private readonly List<M_ARENA_RANK_REWARD> _rewards = tables.Rows<M_ARENA_RANK_REWARD>();

    /// <summary>The points that each computer player earns in a usual season.</summary>
    private readonly Dictionary<int, int> _usualPoints =
        tables.Rows<T_NPC_DATA>().ToDictionary(row => row.m_T_USER_PROFILE.m_UserID, row => row.m_T_ARENA_RANK.m_Point);

    /// <summary>When the running season ends. If that is too far away, the clock was wrong, or is now.</summary>
    public DateTime End => PlannedEnd is var end && end <= RecordContext.Now() + Length + Moved ? end : NextEnd(RecordContext.Now());

    private DateTime PlannedEnd =>
        database.Query($"SELECT ends FROM season", row => DateText.ParseOrDefault(row.GetString(0))).SingleOrDefault();

    /// <summary>Ends a season that is over. After a long downtime only one is settled: nobody played in the others.</summary>
    public void Refresh()
    {
        var (now, planned, end) = (RecordContext.Now(), PlannedEnd, End);
        if (now >= end)
        {
            if (end != default)
            {
                LetComputersPlay(begin: end - Length, end.AddTicks(-1));
                Settle();
                players.ForgetPlaces();
            }

            PlanEnd(NextEnd(now));
        }
        else if (end == planned)
        {
            if (players.CountPlaces())
            {
                LetComputersPlay(begin: end - Length, now);
            }
        }
        else if (database.CheckDate())
        {
            PlanEnd(end);
        }
    }

    /// <summary>The rewards for places in a rank; the row for place 0 is for a promotion during the season.</summary>
    public List<M_ARENA_RANK_REWARD> RewardsOf(int rankID) =>
        [.. _rewards.Where(reward => reward.m_RankID == rankID).OrderBy(reward => reward.m_RankPos)];

    /// <summary>Gives all rewards of seasons and promotions that are waiting, and returns the latest result.</summary>
    public SeasonResult Collect(Player player)
    {
        var arena = player.Arena;
        ArenaPrize.Keep(player);
        var (told, flag) = LastFought(player);
        arena.m_RankingRewardFlag = eRankingRewardFlag.GaveReward;
        var contents = player.Prizes.Select(RewardFor).OfType<M_ARENA_RANK_REWARD>().SelectMany(ContentsOf)
            .GroupBy(content => (content.Type, content.ID), content => content.Num)
            .SelectMany(content => rewards.Grant(player, content.Key.Type, content.Key.ID, content.Sum()))
            .ToList();
        player.Prizes.Clear();
        return new SeasonResult(
            told,
            flag,
            contents,
            flag == eRankingRewardFlag.Immediate ? M_ARENA_BATTLE_LIST.Instance.FindID(arena.m_RankID - 1)?.m_PromotedValue ?? 0 : 0);
    }

    /// <summary>Skips weeks without a battle if there is an earlier result that the player wasn't told about yet.</summary>
    private static (T_ARENA_RANK Arena, eRankingRewardFlag Flag) LastFought(Player player)
    {
        var arena = player.Arena;
        if (arena.m_RankingRewardFlag is eRankingRewardFlag.GaveReward or eRankingRewardFlag.Immediate
            || arena.m_LastSeasonRanking > 0
            || player.Prizes.FindLast(prize => prize.Place > 0) is not { } fought)
        {
            return (arena, arena.m_RankingRewardFlag);
        }

        var told = JsonOverlay.Read<T_ARENA_RANK>(JsonOverlay.Write(arena));
        (told.m_LastSeasonRank, told.m_LastSeasonRanking, told.m_LastSeasonPoint) = (fought.RankID, fought.Place, fought.Points);
        told.m_RankingRewardFlag = eRankingRewardFlag.GaveReward;
        return (told, arena.m_RankID.CompareTo(fought.RankID) switch
        {
            > 0 => eRankingRewardFlag.Promoted,
            < 0 => eRankingRewardFlag.Demoted,
            _ => eRankingRewardFlag.NoChange
        });
    }

    /// <summary>
    /// Computer players gain points on every day, whether or not anybody plays, so that a season can't be won with a single victory. On its
    /// first day they gain none.
    /// </summary>
    private void LetComputersPlay(DateTime begin, DateTime until)
    {
        foreach (var computer in players.Computers().Where(computer => computer.Arena.m_RankID >= T_ARENA_RANK.FirstRankedID))
        {
            var arena = computer.Arena;
            var updated = DateText.ParseOrDefault(arena.m_UpdateDatetime);
            var (last, today) = (DayOf(updated > begin ? updated : begin), DayOf(until));
            if (last != today)
            {
                for (var day = last + 1; day <= today; day++)
                {
                    arena.m_Point += PointsOn(day, computer.ID);
                }

                arena.m_UpdateDatetime = DateText.Write(until);
                players.Save(computer);
            }
        }

        static int DayOf(DateTime time) => DateOnly.FromDateTime(time.AddHours(-EndHour)).DayNumber;
    }

    /// <summary>Good days bring up to twice as much as usual ones, and always the same.</summary>
    private int PointsOn(int day, int computerID)
    {
        const int apart = 7919;
        var luck = new Random(new Random(day).Next() ^ (computerID * apart));
        return luck.Next((2 * _usualPoints.GetValueOrDefault(computerID) / DaysWithPoints) + 1);
    }

    private static IEnumerable<(eApplyType Type, int ID, int Num)> ContentsOf(M_ARENA_RANK_REWARD row)
    {
        row.JsonToArray();
        return row.Entries();
    }

    /// <summary>A row applies from its place down to the next row's.</summary>
    private M_ARENA_RANK_REWARD? RewardFor(ArenaPrize prize) => RewardsOf(prize.RankID)
        .LastOrDefault(row => prize.Place == 0 ? row.m_RankPos == 0 : row.m_RankPos > 0 && row.m_RankPos <= prize.Place);

    private void PlanEnd(DateTime end)
    {
        database.Execute($"DELETE FROM season");
        database.Execute($"INSERT INTO season (ends) VALUES ({DateText.Write(end)})");
    }

    private static DateTime NextEnd(DateTime now)
    {
        // The calendar begins on a Monday.
        var over = (now + Moved).AddHours(-EndHour).Ticks / Length.Ticks;
        return new DateTime((over + 1) * Length.Ticks).AddHours(EndHour);
    }

    private void Settle()
    {
        // All ranks are read before anybody is moved, so that nobody moves twice.
        var ranks = M_ARENA_BATTLE_LIST.Instance.GetList()
            .Where(rank => rank.m_RankID >= T_ARENA_RANK.FirstRankedID)
            .Select(rank => (Rank: rank, Members: players.InRank(rank.m_RankID)))
            .ToList();
        players.ForgetLastSeason();
        foreach (var (rank, members) in ranks)
        {
            var promoted = rank.CountPromoted(members.Count);
            var demoted = rank.CountDemoted(members.Count);
            for (var i = 0; i < members.Count; i++)
            {
                // Computer players stay, so that no rank is ever empty.
                var hasPlayed = members[i].Arena.m_Point > 0;
                var moves = !ComputerPlayers.IsComputer(members[i].ID);
                Settle(
                    members[i],
                    hasPlayed ? i + 1 : 0,
                    isPromoted: moves && hasPlayed && i < promoted,
                    isDemoted: moves && i >= members.Count - demoted);
            }
        }
    }

    private void Settle(Player player, int place, bool isPromoted, bool isDemoted)
    {
        var arena = player.Arena;
        ArenaPrize.Keep(player);
        if (place > 0)
        {
            players.KeepPlace(player.ID, arena.m_RankID, place);
        }

        (arena.m_LastSeasonRank, arena.m_LastSeasonRanking, arena.m_LastSeasonPoint) = (arena.m_RankID, place, arena.m_Point);
        (arena.m_PreRankID, arena.m_PreRanking, arena.m_PrePoint) = (0, 0, 0);
        if (place > 0 && arena.m_RankID == arena.GetMaxRankID())
        {
            arena.m_MaxRanking = arena.m_MaxRanking == 0 ? place : Math.Min(arena.m_MaxRanking, place);
        }

        var flag = eRankingRewardFlag.NoChange;
        if (isPromoted && M_ARENA_BATTLE_LIST.Instance.FindID(arena.m_RankID + 1) is not null)
        {
            Arena.SetRank(player, arena.m_RankID + 1);
            flag = eRankingRewardFlag.Promoted;
        }
        else if (isDemoted && !isPromoted && arena.m_ImmediatePromotedFlag == 0 && arena.m_RankID > T_ARENA_RANK.FirstRankedID)
        {
            Arena.SetRank(player, arena.m_RankID - 1);
            flag = eRankingRewardFlag.Demoted;
        }

        arena.m_ImmediatePromotedFlag = 0;
        arena.m_Point = 0;
        arena.m_UpdateDatetime = ComputerPlayers.IsComputer(player.ID) ? "" : AppDateTime.GetNowToString();
        Holdings.Record(player, ITEM_ID.ARENA_POINT).m_Num = 0;
        arena.m_RankingRewardFlag = ComputerPlayers.IsComputer(player.ID) ? eRankingRewardFlag.GaveReward : flag;
        player.Data.SetNewsFlag(NEWS_FLAG_RANKING, true);
        players.Save(player);
    }
}

/// <summary>How a season ended for a player.</summary>
/// <param name="Arena">The player's standing, with the reported season as the last one.</param>
/// <param name="PromotedValue">The points, or wins, that led to a promotion during the season.</param>
public sealed record SeasonResult(T_ARENA_RANK Arena, eRankingRewardFlag Flag, List<M_REWARD_APPLY> Rewards, int PromotedValue);
