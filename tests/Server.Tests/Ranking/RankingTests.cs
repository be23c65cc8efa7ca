using System.Globalization;
using Microsoft.Data.Sqlite;
using Newtonsoft.Json.Linq;
using Quillmoor.Records;

namespace Quillmoor.Server.Tests;

/// <summary>Each test needs all players in the places from the tables.</summary>
public sealed class RankingTests : IAsyncLifetime
{
    private readonly ServerFixture _fixture = new();

    public Task InitializeAsync() => _fixture.InitializeAsync();

    public Task DisposeAsync() => _fixture.DisposeAsync();

    [Fact]
    public async Task Seasons_change_on_monday_morning()
    {
        using var client = await _fixture.NewPlayer();
        Assert.Equal("2026-05-25 04:00:00", (await client.Call("BattleSeasonTime"))["m_RewardDatetime"]);

        // Cedar is alone in the third rank, and stays there like all computer players.
        _fixture.Clock.Now = new DateTime(2026, 5, 25, 4, 0, 0);
        Assert.Equal("2026-06-01 04:00:00", (await client.Call("BattleSeasonTime"))["m_RewardDatetime"]);
        var profile = (await client.Call("UserProfile", ("mod", "Profile"), ("id", 3)))["m_ProfileUser"]!["m_T_ARENA_RANK"]!;
        Assert.Equal((3, 0, 3, 1), (
            (int)profile["m_RankID"]!, (int)profile["m_Point"]!, (int)profile["m_LastSeasonRank"]!, (int)profile["m_LastSeasonRanking"]!));
        Assert.InRange((int)profile["m_LastSeasonPoint"]!, 600, 1800);

        var ranking = await client.Call("UserRanking", ("mod", "Top"), ("id", 3), ("tp", 1));
        Assert.Equal("Cedar", ranking["m_RankingList"]![0]!["m_T_USER_PROFILE"]!["m_DisplayName"]);

        // From the second day on, computer players compete in the new season.
        Assert.Empty((await client.Call("UserRanking", ("mod", "Top"), ("id", 3), ("tp", 0)))["m_RankingList"]!);
        _fixture.Clock.Now = new DateTime(2026, 5, 26, 4, 0, 0);
        var points = (await client.Call("UserRanking", ("mod", "Top"), ("id", 3), ("tp", 0)))["m_RankingList"]![0]!["m_T_ARENA_RANK"]!["m_Point"]!;
        Assert.InRange((int)points, 1, 400);
        await _fixture.Restart();
        using var later = await _fixture.NewPlayer();
        Assert.Equal(
            points, (await later.Call("UserRanking", ("mod", "Top"), ("id", 3), ("tp", 0)))["m_RankingList"]![0]!["m_T_ARENA_RANK"]!["m_Point"]);

        // Places only move in the running season.
        _fixture.Clock.Now = new DateTime(2026, 5, 27, 4, 0, 0);
        foreach (var (tab, before) in new[] { (0, 1), (1, 0) })
        {
            var row = (await later.Call("UserRanking", ("mod", "Top"), ("id", 3), ("tp", tab)))["m_RankingList"]!.Single();
            Assert.Equal(before, row["m_T_ARENA_RANK"]!["m_PreRanking"]);
        }

        // They play on while nobody is there. At the season's end only its own places count.
        _fixture.Clock.Now = new DateTime(2026, 6, 1, 4, 0, 0);
        var last = (await later.Call("UserRanking", ("mod", "Top"), ("id", 3), ("tp", 1)))["m_RankingList"]!.Single();
        Assert.InRange((int)last["m_T_ARENA_RANK"]!["m_LastSeasonPoint"]!, (int)points + 300, 1800);
    }

    /// <summary>Cedar's rank is as empty as before an update that brings him.</summary>
    [Fact]
    public async Task Computer_players_of_an_update_begin_the_running_season_without_points()
    {
        await _fixture.Restart(() =>
        {
            using var database = Database.Connect(Path.Combine(_fixture.Data, "players.db"));
            using var earlier = new SqliteCommand("DELETE FROM players WHERE id = 3", database);
            Assert.Equal(1, earlier.ExecuteNonQuery());
        });
        using var client = await _fixture.NewPlayer();
        Assert.Empty((await client.Call("UserRanking", ("mod", "Top"), ("id", 3), ("tp", 0)))["m_RankingList"]!);

        _fixture.Clock.Now += TimeSpan.FromDays(1);
        Assert.Single((await client.Call("UserRanking", ("mod", "Top"), ("id", 3), ("tp", 0)))["m_RankingList"]!);
    }

    [Theory]
    [InlineData("2026-05-25 06:00:00")]
    [InlineData("2026-05-25 02:00:00")]
    public async Task A_season_runs_to_its_end_when_later_ones_end_at_another_hour(string end)
    {
        await _fixture.Restart(() =>
        {
            using var database = new SqliteConnection($"Data Source={Path.Combine(_fixture.Data, "players.db")};Pooling=False");
            database.Open();
            using var running = new SqliteCommand($"INSERT INTO season (ends) VALUES ('{end}')", database);
            running.ExecuteNonQuery();
        });
        using var client = await _fixture.NewPlayer();
        Assert.Equal(end, (await client.Call("BattleSeasonTime"))["m_RewardDatetime"]);
        _fixture.Clock.Now = DateTime.Parse(end, CultureInfo.InvariantCulture);
        Assert.Equal("2026-06-01 04:00:00", (await client.Call("BattleSeasonTime"))["m_RewardDatetime"]);
    }

    [Fact]
    public async Task Promotions_and_seasons_pay_all_rewards_and_rankings_show_changes()
    {
        using var client = await _fixture.NewPlayer();

        // Only Cedar has more points.
        Assert.Equal(2, (await Climb(client))["m_ProvisionalRankings"]);
        _fixture.Clock.Now += TimeSpan.FromDays(1);
        for (var i = 0; i < 30; i++)
        {
            await _fixture.Fight(client, eBattleType.ARENA, eBattleResult.WIN);
        }

        using var other = await _fixture.NewPlayer();
        var row = (await other.Call("UserRanking", ("mod", "Top"), ("id", 3), ("tp", 0)))["m_RankingList"]![0]!["m_T_ARENA_RANK"]!;
        Assert.Equal((client.UserID, 1, 2), ((int)row["m_UserID"]!, (int)row["m_Ranking"]!, (int)row["m_PreRanking"]!));

        var energy = (await client.Call("LoadUser")).Item(ITEM_ID.ENERGY_FREE);
        _fixture.Clock.Now = new DateTime(2026, 5, 25, 4, 0, 0);
        var result = await client.Call("UserRankingResult");
        Assert.Equal((int)eRankingRewardFlag.Promoted, result["m_RankingRewardFlag"]);
        Assert.Equal(energy + 11 + 13 + 60, result.Item(ITEM_ID.ENERGY_FREE));
        Assert.Equal(energy + 11 + 13 + 60, (await client.Call("UserRankingResult")).Item(ITEM_ID.ENERGY_FREE));

        // Nobody has points in the new season yet, so the ranking opens with the last one, in which the player was first.
        var ranking = await client.Call("UserRanking", ("mod", "User"), ("tp", 0));
        Assert.Equal((1, client.UserID), ((int)ranking["m_DefaultTab"]!, (int)ranking["m_RankingList"]![0]!["m_T_ARENA_RANK"]!["m_UserID"]!));
    }

    [Theory]
    [InlineData("UserRankingResult", "")]
    [InlineData("UserRanking", "User")]
    public async Task Season_rewards_wait_through_idle_weeks_and_server_restarts(string call, string mode)
    {
        using var client = await _fixture.NewPlayer();
        await Climb(client);
        _fixture.Clock.Now = new DateTime(2026, 5, 25, 4, 0, 0);
        await client.Call("BattleSeasonTime");
        _fixture.Clock.Now = new DateTime(2026, 6, 1, 4, 0, 0);
        await client.Call("BattleSeasonTime");
        await _fixture.Restart();

        using var later = _fixture.NewClient();
        (later.UserID, later.ConnectionID) = (client.UserID, client.ConnectionID);
        var energy = (await later.Login()).Item(ITEM_ID.ENERGY_FREE);
        var result = await later.Call(call, ("mod", mode), ("tp", 0));
        var arena = result["m_T_ARENA_RANK"]!;
        Assert.Equal((3, 2), ((int)arena["m_LastSeasonRank"]!, (int)arena["m_LastSeasonRanking"]!));
        Assert.True((int)arena["m_LastSeasonPoint"]! > 0);
        Assert.Equal((int)eRankingRewardFlag.NoChange, result["m_RankingRewardFlag"]);
        Assert.Equal(energy + 11 + 13 + 30, result.Item(ITEM_ID.ENERGY_FREE));
    }

    [Fact]
    public async Task A_promotion_in_the_middle_of_a_season_pays_at_once()
    {
        using var client = await _fixture.NewPlayer();
        const int winsForSecondRank = 2;
        for (var i = 0; i < winsForSecondRank; i++)
        {
            await _fixture.Fight(client, eBattleType.ARENA, eBattleResult.WIN);
        }

        var result = await client.Call("UserRankingResult");
        Assert.Equal(
            ((int)eRankingRewardFlag.Immediate, winsForSecondRank, 2),
            ((int)result["m_RankingRewardFlag"]!, (int)result["m_PromotedValue"]!, (int)result["m_T_ARENA_RANK"]!["m_RankID"]!));
        Assert.NotEmpty(result["m_RewardList"]!);
        Assert.Equal((int)eRankingRewardFlag.GaveReward, (await client.Call("UserRankingResult"))["m_RankingRewardFlag"]);
    }

    /// <summary>Half of a rank's members rise, and half fall. Cedar has the third rank's last place.</summary>
    [Theory]
    [InlineData(80, 3, 4)]
    [InlineData(250, 4, 4)]
    public async Task Halves_are_rounded_for_the_players_and_whoever_rose_at_once_stays(int wins, int before, int after)
    {
        ApiClient[] clients = [await _fixture.NewPlayer(), await _fixture.NewPlayer()];
        foreach (var client in clients)
        {
            await Climb(client);
            for (var i = 0; i < wins && await Rank(client) < T_ARENA_RANK.FirstRankedID + 1; i++)
            {
                await _fixture.Fight(client, eBattleType.ARENA, eBattleResult.WIN);
            }

            Assert.Equal(before, await Rank(client));
        }

        _fixture.Clock.Now = new DateTime(2026, 5, 25, 4, 0, 0);
        foreach (var client in clients)
        {
            Assert.Equal(after, await Rank(client));
            client.Dispose();
        }

        static async Task<int> Rank(ApiClient client) => (int)(await client.Call("LoadUser"))["m_T_ARENA_RANK"]!["m_RankID"]!;
    }

    [Fact]
    public async Task A_battle_across_the_end_of_a_season_brings_the_first_points_of_the_next()
    {
        using var client = await _fixture.NewPlayer();
        await Climb(client);
        await _fixture.Fight(client, eBattleType.ARENA, eBattleResult.WIN);
        _fixture.Clock.Now = (DateTime)(await client.Call("BattleSeasonTime"))["m_RewardDatetime"]! - TimeSpan.FromMinutes(1);
        var result = await _fixture.Fight(client, eBattleType.ARENA, eBattleResult.WIN);
        Assert.Equal(0, result["m_ArenaPointBefore"]);
        Assert.Equal(result["m_ArenaPoint"], (await client.Call("LoadUser")).Item(ITEM_ID.ARENA_POINT));

        // A victory at once doesn't count, and leaves the points as they are.
        var room = await _fixture.OpenRoom(client);
        await client.Call("Battle", Fights.StartOf(client, eBattleType.ARENA, room));
        var uncounted = await client.Call("Battle", Fights.ResultOf(client, eBattleType.ARENA, eBattleResult.WIN, room));
        Assert.Equal(result["m_ArenaPoint"], uncounted["m_ArenaPointBefore"]);
    }

    [Fact]
    public async Task A_clock_once_ten_years_ahead_blocks_nothing()
    {
        var now = _fixture.Clock.Now;
        using var client = await _fixture.NewPlayer();
        _fixture.Clock.Now = now.AddYears(10);
        await client.Login();
        await client.Call("LoginBonus", ("mod", "TimeBonus"));
        await client.Call("Friend", ("mod", "RequestItem"), ("id", 10011));
        await client.Call("Friend", ("mod", "ReceiveItem"), ("id", (await client.Call("LoadUser"))["m_T_REQUEST_ITEM"]!["m_TimeLine"]!));
        await client.Call("Competitions", ("mod", "GetRecommendCompeDataList"), ("id", 0));
        await _fixture.Fight(client, eBattleType.ARENA, eBattleResult.WIN);

        _fixture.Clock.Now = now;
        await client.Login();
        Assert.InRange((DateTime)(await client.Call("BattleSeasonTime"))["m_RewardDatetime"]!, now, now.AddDays(7));

        // The chest and the next request take their usual time.
        _fixture.Clock.Now = now.AddHours(9);
        Assert.NotEmpty((await client.Call("LoginBonus", ("mod", "TimeBonus")))["m_RewardList"]!);
        Assert.Equal(0, (await client.Call("Friend", ("mod", "RequestItem"), ("id", 10011)))["m_state"]);
        Assert.All(
            (await client.Call("Competitions", ("mod", "GetRecommendCompeDataList"), ("id", 0)))["m_CompetitionsList"]!,
            offer => Assert.InRange((DateTime)offer["m_Competitions"]!["m_EndDatetime"]!, now, now.AddDays(1)));
        await _fixture.Fight(client, eBattleType.ARENA, eBattleResult.WIN);
    }

    /// <summary>A computer without a battery starts with such a clock, until it has asked the network.</summary>
    [Fact]
    public async Task A_clock_ten_years_behind_ends_no_season()
    {
        var now = _fixture.Clock.Now;
        using var client = await _fixture.NewPlayer();
        var before = await Climb(client);
        _fixture.Clock.Now = now.AddYears(-10);
        await client.Login();
        Assert.InRange((DateTime)(await client.Call("BattleSeasonTime"))["m_RewardDatetime"]!, now.AddYears(-10), now.AddYears(-10).AddDays(8));

        _fixture.Clock.Now = now.AddHours(2);
        var after = (await client.Login())["m_T_ARENA_RANK"]!;
        Assert.Equal((before["m_RankID"], before["m_Point"]), (after["m_RankID"], after["m_Point"]));
        Assert.Equal("2026-05-25 04:00:00", (await client.Call("BattleSeasonTime"))["m_RewardDatetime"]);
    }

    /// <summary>Wins until the third rank is reached. Returns the player's standing there.</summary>
    private async Task<JToken> Climb(ApiClient client)
    {
        while (true)
        {
            await _fixture.Fight(client, eBattleType.ARENA, eBattleResult.WIN);
            var arena = (await client.Call("LoadUser"))["m_T_ARENA_RANK"]!;
            if ((int)arena["m_RankID"]! >= T_ARENA_RANK.FirstRankedID)
            {
                return arena;
            }
        }
    }
}
