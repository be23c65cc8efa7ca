using Newtonsoft.Json.Linq;
using Quillmoor.Records;

namespace Quillmoor.Server.Tests;

public class BattleTests(ServerFixture fixture) : IClassFixture<ServerFixture>
{
    private readonly DateTime _now = fixture.Clock.Reset();

    [Fact]
    public async Task An_arena_battle_against_the_computer_brings_rewards_a_capsule_and_the_next_rank()
    {
        using var client = await fixture.NewPlayer();
        var matching = await client.Call(
            "Battle", ("mod", "Matching"), ("id", (int)eBattleType.ARENA), ("tp", 0), ("broom", fixture.NewRoom(client)), ("beid", 0));
        var opponent = matching["m_NPCData"]!;
        Assert.Equal(3, opponent["m_KGH"]!.Count());
        Assert.Equal(8, opponent["m_Deck"]!.Count());

        var answer = await fixture.Fight(client, eBattleType.ARENA, eBattleResult.WIN, (int)opponent["m_T_USER_PROFILE"]!["m_UserID"]!);
        Assert.Equal(0, answer["m_ArenaPoint"]);
        Assert.Equal(100, answer["m_mainRewardData"]![0]!["m_ApplyNum"]);
        Assert.Equal(50100, answer["m_rewardCapsuleObj"]!["m_ApplyID"]);

        await fixture.Fight(client, eBattleType.ARENA, eBattleResult.WIN);
        var state = await client.Call("LoadUser");
        Assert.Equal(1000 + 200, state.Item(30));
        Assert.Equal(2, state["m_T_ARENA_RANK"]!["m_RankID"]);
        Assert.Equal((int)eRankingRewardFlag.Immediate, state["m_T_ARENA_RANK"]!["m_RankingRewardFlag"]);
        Assert.Equal("[50100,50100,0,0,0,0]", state["m_T_CAPSULE"]!["m_RewardJson"]);

        var opened = await client.Call("UserItem", ("mod", "Capsule"), ("id", 0), ("tp", 0));
        Assert.Equal([30, 109], opened["m_RewardData"]!.Select(reward => (int)reward["m_ApplyID"]!));
        Assert.Equal(5 - 3, opened.Item(40));
        Assert.Equal((int)eRefusal.NOT_NOW, await client.Refusal("UserItem", ("mod", "Capsule"), ("id", 0), ("tp", 0)));
    }

    [Fact]
    public async Task An_opened_capsule_makes_room_for_the_next()
    {
        using var client = await fixture.NewPlayer();
        await fixture.Fight(client, eBattleType.ARENA, eBattleResult.WIN);
        await client.Call("UserItem", ("mod", "Capsule"), ("id", 0), ("tp", 0));
        Assert.Equal("[0,0,0,0,0,0]", (await client.Call("LoadUser"))["m_T_CAPSULE"]!["m_RewardJson"]);
    }

    /// <summary>There are three of them: Ash, Birch and Cedar.</summary>
    [Fact]
    public async Task Computer_players_dont_repeat_in_a_battle_or_in_a_row_or_share_the_players_name()
    {
        const int birch = 2;
        const int cedar = 3;
        using var client = await fixture.NewPlayer("ash");
        await fixture.Fight(client, eBattleType.ARENA, eBattleResult.LOSE, cedar);
        for (var i = 0; i < 10; i++)
        {
            var matching = await client.Call(
                "Battle", ("mod", "Matching"), ("id", (int)eBattleType.FREE_MULTI), ("tp", 0), ("broom", fixture.NewRoom(client)), ("beid", 0));
            var others = await client.Call("NPC", ("num", 2), ("tp", 0));

            var opponent = matching["m_NPCData"]!;
            Assert.Equal((birch, (int)opponent["m_T_ARENA_RANK"]!["m_Point"]!), (IdOf(opponent), (int)opponent["m_ArenaPoint"]!));
            Assert.Equal([1, birch, cedar], others["m_NPCData"]!.Select(IdOf).Append(birch).Order());
        }

        static int IdOf(JToken computer) => (int)computer["m_T_USER_PROFILE"]!["m_UserID"]!;
    }

    [Fact]
    public async Task The_last_opponents_dont_come_again_while_there_are_others()
    {
        for (var i = 0; i < 5; i++)
        {
            using var client = await fixture.NewPlayer();
            var met = new List<int> { await Meet(client, eBattleType.TUTORIAL), await Meet(client, eBattleType.ARENA) };
            await fixture.Fight(client, eBattleType.ARENA, eBattleResult.LOSE, met[1]);
            met.Add(await Meet(client, eBattleType.ARENA));
            Assert.Equal(3, met.Distinct().Count());
        }

        async Task<int> Meet(ApiClient client, eBattleType type)
        {
            var room = fixture.NewRoom(client);
            var matching = await client.Call("Battle", ("mod", "Matching"), ("id", (int)type), ("tp", 0), ("broom", room), ("beid", 0));
            await client.Call("Battle", Fights.StartOf(client, type, room));
            return (int)matching["m_NPCData"]!["m_T_USER_PROFILE"]!["m_UserID"]!;
        }
    }

    [Theory]
    [InlineData(eBattleType.ARENA, 1, 1, 1)]
    [InlineData(eBattleType.ARENA, 1, 9, 7)]
    [InlineData(eBattleType.ARENA, 9, 5, 20)]
    [InlineData(eBattleType.FREE_MULTI, 4, 8, 7)]
    [InlineData(eBattleType.FREE_MULTI, 9, 5, 7)]
    public void Opponents_are_as_strong_as_the_rank_in_the_ranking_and_close_to_the_player_elsewhere(
        eBattleType type, int rank, int level, float expected)
    {
        var player = new Player { Data = new T_USER_DATA { m_T_DECK = [new T_DECK { m_UnitID = [10] }] } };
        player.Profile.m_MainUnitID = [1, 3, 5];
        player.Arena.m_RankID = rank;
        player.Data.m_T_UNIT = [.. new[] { 1, 3, 5, 10 }.Select(id => new T_UNIT_DATA { m_UnitID = id, m_Level = level })];

        Assert.Equal(expected, ComputerPlayers.GrowthFor(player, type).Level);
    }

    [Theory]
    [InlineData(eBattleResult.WIN, 500)]
    [InlineData(eBattleResult.LOSE, 20)]
    public async Task Chance_battles_pay_extra_three_times_a_day(eBattleResult result, int coins)
    {
        using var client = await fixture.NewPlayer();
        for (var i = 0; i < 4; i++)
        {
            var room = fixture.NewRoom(client);
            var isChance = i < 3 ? 1 : 0;
            var matching = await client.Call(
                "Battle", ("mod", "Matching"), ("id", (int)eBattleType.ARENA), ("tp", 0), ("broom", room), ("beid", 0));
            Assert.Equal(isChance, matching["m_CHANCE_DATA"]!["m_M_CHANCE_SYSTEM"]!["m_ChanceType"]);

            var start = await client.Call("Battle", Fights.StartOf(client, eBattleType.ARENA, room));
            Assert.Equal(isChance, start["m_CHANCE_DATA"]!["m_M_CHANCE_SYSTEM"]!["m_ChanceType"]);

            fixture.Clock.Now += Fights.Length;
            var end = await client.Call("Battle", [.. Fights.ResultOf(client, eBattleType.ARENA, result, room), ("beid", 0)]);
            Assert.Equal(isChance * coins, end["m_chanceRewardData"]!.Sum(reward => (int)reward["m_ApplyNum"]!));
        }
    }

    [Fact]
    public async Task Points_begin_with_the_second_rank_and_defeats_cost_some()
    {
        using var client = await fixture.NewPlayer();
        await fixture.Fight(client, eBattleType.ARENA, eBattleResult.WIN);
        await fixture.Fight(client, eBattleType.ARENA, eBattleResult.WIN);

        Assert.Equal(25, (await fixture.Fight(client, eBattleType.ARENA, eBattleResult.WIN, opponentID: 2))["m_ArenaPoint"]);
        Assert.Equal(-8, (await fixture.Fight(client, eBattleType.ARENA, eBattleResult.LOSE, opponentID: 2))["m_ArenaPoint"]);
        Assert.Equal(25 - 8, (await client.Call("LoadUser")).Item(ITEM_ID.ARENA_POINT));
    }

    [Fact]
    public async Task Rewards_end_for_the_day_and_come_back_for_energy_or_the_next_morning()
    {
        using var client = await fixture.NewPlayer();
        for (var i = 0; i < 3; i++)
        {
            Assert.NotEmpty((await fixture.Fight(client, eBattleType.FREE_MULTI, eBattleResult.WIN))["m_mainRewardData"]!);
        }

        Assert.Equal(true, (await fixture.Fight(client, eBattleType.FREE_MULTI, eBattleResult.WIN))["m_RewardLimit"]);
        var reset = await client.Call("Battle", ("mod", "RewardReset"));
        Assert.Equal(50 - 20, reset.Item(ITEM_ID.ENERGY_FREE));
        for (var i = 0; i < 3; i++)
        {
            Assert.NotEmpty((await fixture.Fight(client, eBattleType.FREE_MULTI, eBattleResult.WIN))["m_mainRewardData"]!);
        }

        fixture.Clock.Now = _now.Date.AddDays(1).AddHours(3.9);
        Assert.Equal(true, (await fixture.Fight(client, eBattleType.FREE_MULTI, eBattleResult.WIN))["m_RewardLimit"]);
        fixture.Clock.Now = _now.Date.AddDays(1).AddHours(4);
        var energy = (await client.Call("LoadUser")).Item(ITEM_ID.ENERGY_FREE);
        Assert.Equal(energy, (await client.Call("Battle", ("mod", "RewardReset"))).Item(ITEM_ID.ENERGY_FREE));
        Assert.NotEmpty((await fixture.Fight(client, eBattleType.FREE_MULTI, eBattleResult.WIN))["m_mainRewardData"]!);
    }

    [Fact]
    public async Task A_win_says_so_when_there_is_no_room_for_its_capsule()
    {
        using var client = await fixture.NewPlayer();
        for (var i = 0; i < 7; i++)
        {
            var capsule = (await fixture.Fight(client, eBattleType.FREE_MULTI, eBattleResult.WIN))["m_rewardCapsuleObj"]!;
            Assert.Equal((50100, i < 6 ? 1 : 0), ((int)capsule["m_ApplyID"]!, (int)capsule["m_ApplyNum"]!));
            fixture.Clock.Now += TimeSpan.FromDays(1);
        }
    }

    [Fact]
    public async Task A_battle_ends_once_and_only_for_those_who_fought_it()
    {
        using var client = await fixture.NewPlayer();
        using var stranger = await fixture.NewPlayer("Other");
        var room = await fixture.OpenRoom(client);
        await client.Call("Battle", Fights.StartOf(client, eBattleType.ARENA, room));
        Assert.Equal((int)eRefusal.NOT_NOW, await stranger.Refusal("Battle", Fights.StartOf(stranger, eBattleType.ARENA, room)));
        fixture.Clock.Now += Fights.Length;

        var won = Fights.ResultOf(client, eBattleType.ARENA, eBattleResult.WIN, room);
        Assert.Equal((int)eRefusal.UNVERIFIED, await stranger.Refusal("Battle", won));
        var wonByStranger = Fights.ResultOf(stranger, eBattleType.ARENA, eBattleResult.WIN, room);
        Assert.Equal((int)eRefusal.NOT_NOW, await stranger.Refusal("Battle", wonByStranger));
        await client.Call("Battle", won);
        Assert.Equal((int)eRefusal.NOT_NOW, await client.Refusal("Battle", won));
    }

    /// <summary>The player had closed the game before the first answer came.</summary>
    [Fact]
    public async Task A_report_repeated_on_the_next_day_is_known_and_brings_nothing_more()
    {
        using var client = await fixture.NewPlayer();
        var room = await fixture.OpenRoom(client);
        await client.Call("Battle", Fights.StartOf(client, eBattleType.ARENA, room));
        fixture.Clock.Now += Fights.Length;
        var report = client.Body("Battle", Fights.ResultOf(client, eBattleType.ARENA, eBattleResult.WIN, room));
        Assert.Contains("m_mainRewardData", (await client.Send(report)).Data);

        fixture.Clock.Now += TimeSpan.FromDays(1);
        await client.Login();
        report[AppConfigParam.SSID] = client.Session;
        var again = await client.Send(report);
        Assert.Equal(0, again.Status.statusCode);
        Assert.DoesNotContain("m_mainRewardData", again.Data);
    }

    [Fact]
    public async Task A_battle_of_an_event_begins_with_both_players_victories_in_it()
    {
        const int contest = 1;
        using var ada = await fixture.NewPlayer("Ada");
        using var bea = await fixture.NewPlayer("Bea");
        await fixture.Fight(ada, eBattleType.LIMITED_EVENT, eBattleResult.WIN, contest: contest);
        Assert.Equal((1, 0), await Start(ada, bea));
        Assert.Equal((0, 1), await Start(bea, ada));

        async Task<(int Own, int Other)> Start(ApiClient player, ApiClient opponent)
        {
            var start = Fights.StartOf(player, eBattleType.LIMITED_EVENT, await fixture.OpenRoom(player));
            var answer = await player.Call("Battle", [.. start, ("brank", contest), ("beid", $"[{opponent.UserID}]")]);
            return ((int)answer["m_BattlePoint"]!, (int)answer["m_OppBattlePoint"]!);
        }
    }

    [Fact]
    public async Task A_victory_needs_a_room_time_and_no_other_battle()
    {
        using var client = await fixture.NewPlayer();
        using var stranger = await fixture.NewPlayer("Other");
        Assert.Equal((int)eRefusal.NOT_NOW, await client.Refusal("Battle", Fights.StartOf(client, eBattleType.ARENA, fixture.NewRoom(client))));
        var foreign = fixture.NewRoom(client);
        await stranger.Call("Battle", ("mod", "Matching"), ("id", 10), ("tp", 0), ("broom", foreign), ("beid", 0));
        Assert.Equal((int)eRefusal.NOT_NOW, await stranger.Refusal("Battle", Fights.StartOf(stranger, eBattleType.ARENA, foreign)));

        var left = await Begin();
        fixture.Clock.Now += TimeSpan.FromSeconds(1);
        var tooQuick = await Begin();
        fixture.Clock.Now += TimeSpan.FromSeconds(19);
        var early = await client.Call("Battle", Won(tooQuick));
        Assert.Null(early["m_mainRewardData"]);
        Assert.True((bool?)early[nameof(SERVER_TASK_BATTLE_RESULT.m_IsTooShort)]);
        fixture.Clock.Now += TimeSpan.FromSeconds(1);
        Assert.Null((await client.Call("Battle", Won(left)))["m_mainRewardData"]);
        Assert.Equal((int)eRefusal.NOT_NOW, await client.Refusal("Battle", Won(tooQuick)));

        var fought = await Begin();
        fixture.Clock.Now += TimeSpan.FromSeconds(20);
        Assert.NotEmpty((await client.Call("Battle", Won(fought)))["m_mainRewardData"]!);

        async Task<string> Begin()
        {
            var room = await fixture.OpenRoom(client);
            await client.Call("Battle", Fights.StartOf(client, eBattleType.ARENA, room));
            return room;
        }

        (string, object)[] Won(string room) => Fights.ResultOf(client, eBattleType.ARENA, eBattleResult.WIN, room);
    }

    [Fact]
    public async Task Contradicting_reports_pay_no_reward_at_once()
    {
        var clients = new List<ApiClient>();
        for (var i = 0; i < 4; i++)
        {
            clients.Add(await fixture.NewPlayer());
        }

        var (room, _) = await fixture.Meet(eBattleType.FREE_MULTI, [.. clients]);
        fixture.Clock.Now += TimeSpan.FromSeconds(1);
        var answers = await Task.WhenAll(clients.Select((client, i) => client.Call(
            "Battle", Fights.ResultOf(client, eBattleType.FREE_MULTI, i == 1 ? eBattleResult.WIN : eBattleResult.LOSE, room))));
        Assert.All(answers, answer => Assert.Null(answer["m_mainRewardData"]));
        Assert.Contains(answers, answer => (bool?)answer[nameof(SERVER_TASK_BATTLE_RESULT.m_IsDisputed)] == true);
        clients.ForEach(client => client.Dispose());
    }

    [Fact]
    public async Task A_report_after_the_defeat_was_counted_is_still_answered()
    {
        using var winner = await fixture.NewPlayer();
        using var late = await fixture.NewPlayer("Other");
        var (room, seats) = await fixture.Meet(eBattleType.ARENA, winner, late);
        await seats[1].Leave();
        fixture.Clock.Now += Fights.Length;

        await winner.Call("Battle", [.. Fights.ResultOf(winner, eBattleType.ARENA, eBattleResult.WIN, room), ("bleft", $"[{late.UserID}]")]);
        var answer = await late.Call("Battle", Fights.ResultOf(late, eBattleType.ARENA, eBattleResult.WIN, room));
        Assert.Null(answer["m_mainRewardData"]);
        var history = await late.Call("Battle", ("mod", "History"), ("id", (int)eBattleType.ARENA));
        Assert.Equal((int)eBattleResult.LOSE, history["m_History"]![0]!["m_LOG_RESULT"]!["m_Result"]);

        // Nobody has recorded the battle.
        Assert.Equal(0, history["m_History"]![0]!["m_LOG_RESULT"]!["m_ReplayVer"]);
    }

    [Fact]
    public async Task A_victory_over_a_connected_opponent_counts_once_they_confirm_it()
    {
        using var winner = await fixture.NewPlayer();
        using var other = await fixture.NewPlayer("Other");
        var (room, seats) = await fixture.Meet(eBattleType.ARENA, winner, other);
        fixture.Clock.Now += Fights.Length;

        var answer = await winner.Call("Battle", Fights.ResultOf(winner, eBattleType.ARENA, eBattleResult.WIN, room));
        Assert.True((bool?)answer[nameof(SERVER_TASK_BATTLE_RESULT.m_IsPutOff)]);
        Assert.Equal((0, 0), await Load());

        // Another battle in between doesn't affect this one.
        await seats[0].Leave();
        fixture.Clock.Now += TimeSpan.FromSeconds(5);
        await winner.Call("Battle", Fights.StartOf(winner, eBattleType.ARENA, await fixture.OpenRoom(winner)));
        await other.Call("Battle", Fights.ResultOf(other, eBattleType.ARENA, eBattleResult.LOSE, room));
        Assert.Equal((1, 1), await Load());
        Assert.Equal((1, 0), await Load());

        async Task<(int Won, int Notices)> Load()
        {
            var battles = (await winner.Call("LoadUser"))[nameof(T_USER_DATA.m_T_BATTLE)]!;
            return (battles.Sum(battle => (int)battle[nameof(T_BATTLE.m_Win)]!), (await winner.Notices()).Length);
        }
    }

    [Fact]
    public async Task An_unreadable_deferred_report_doesnt_block_the_player()
    {
        using var winner = await fixture.NewPlayer();
        using var other = await fixture.NewPlayer("Other");
        var (room, seats) = await fixture.Meet(eBattleType.ARENA, winner, other);
        fixture.Clock.Now += Fights.Length;

        var report = Fights.ResultOf(winner, eBattleType.ARENA, eBattleResult.WIN, room).Where(part => part.Item1 != AppConfigParam.BTL_SCORE);
        Assert.True((bool?)(await winner.Call("Battle", [.. report]))[nameof(SERVER_TASK_BATTLE_RESULT.m_IsPutOff)]);
        await seats[1].Leave();
        Assert.Equal(0, (await winner.Send(winner.Body("LoadUser"))).Status.statusCode);
    }

    [Fact]
    public async Task Players_cannot_report_for_computers_they_never_met()
    {
        const int cedar = 3;
        using var client = await fixture.NewPlayer();
        using var stranger = await fixture.NewPlayer("Other");
        var room = await fixture.OpenRoom(client);
        await client.Call("Battle", [.. Fights.StartOf(client, eBattleType.ARENA, room), ("uid", cedar)]);
        fixture.Clock.Now += Fights.Length;

        var before = await Defeats(client);
        (string, object)[] start = [.. Fights.StartOf(stranger, eBattleType.ARENA, room), ("uid", cedar)];
        (string, object)[] lost = [.. Fights.ResultOf(stranger, eBattleType.ARENA, eBattleResult.LOSE, room), ("uid", cedar)];
        Assert.Equal((int)eRefusal.NOT_NOW, await stranger.Refusal("Battle", start));
        await stranger.Call("Battle", lost);
        Assert.Equal(before, await Defeats(client));
        await client.Call("Battle", lost);
        await fixture.Restart();
        using var reopened = fixture.Reopen(client);
        await reopened.Login();
        Assert.Equal(before + 1, await Defeats(reopened));

        static async Task<int> Defeats(ApiClient asking) =>
            (int)(await asking.Call("UserProfile", ("mod", "Profile"), ("id", cedar)))["m_ProfileUser"]!["m_T_BATTLE_ARENA"]!["m_Lose"]!;
    }

    /// <summary>Otherwise a client could keep honest players from the first place of their rank.</summary>
    [Fact]
    public async Task Reported_victories_bring_a_computer_player_no_points()
    {
        const int cedar = 3;
        using var client = await fixture.NewPlayer();
        var before = await Points();
        var room = await fixture.OpenRoom(client);
        await client.Call("Battle", [.. Fights.StartOf(client, eBattleType.ARENA, room), ("uid", cedar)]);
        fixture.Clock.Now += Fights.Length;
        await client.Call("Battle", [.. Fights.ResultOf(client, eBattleType.ARENA, eBattleResult.WIN, room), ("uid", cedar)]);
        Assert.Equal(before, await Points());

        async Task<int> Points() =>
            (int)(await client.Call("UserProfile", ("mod", "Profile"), ("id", cedar)))["m_ProfileUser"]!["m_T_ARENA_RANK"]!["m_Point"]!;
    }

    [Fact]
    public async Task Recordings_are_served_unchanged_and_listed()
    {
        using var client = await fixture.NewPlayer();
        var room = await fixture.OpenRoom(client);
        await client.Call("Battle", Fights.StartOf(client, eBattleType.ARENA, room));
        fixture.Clock.Now += Fights.Length;
        await client.Call("Battle", ("mod", "Replay"), ("broom", room), ("replay_ver", 16), ("replay_data", "eJwrSS0u-_A"));
        await client.Call("Battle", Fights.ResultOf(client, eBattleType.ARENA, eBattleResult.WIN, room));

        Assert.Equal("eJwrSS0u-_A", await client.Http.GetStringAsync($"prod-qmgame-replay/{room[..8]}/{room}.rep"));
        Assert.False((await client.Http.GetAsync($"prod-qmgame-replay/{room[..8]}/{room}9.rep")).IsSuccessStatusCode);
        var history = await client.Call("Battle", ("mod", "History"), ("id", 10));
        Assert.Equal(room, history["m_History"]![0]!["m_LOG_RESULT"]!["m_RoomName"]);
        Assert.Equal(16, history["m_History"]![0]!["m_LOG_RESULT"]!["m_ReplayVer"]);
        var world = await client.Call("WorldBattle");
        Assert.Contains(world["m_RecordList"]!, record => record["m_LOG_RESULT"]!["m_RoomName"]!.ToString() == room);
    }

    [Fact]
    public async Task Recordings_are_limited_and_those_of_friends_arent_public()
    {
        const int kept = 30;
        using var client = await fixture.NewPlayer();
        var rooms = new List<string>();
        for (var i = 0; i <= kept; i++)
        {
            rooms.Add(await fixture.OpenRoom(client));
            await client.Call("Battle", Fights.StartOf(client, eBattleType.FRIEND_SINGLE, rooms[i]));
            var recording = Recording(rooms[i], length: 10);
            await client.Call("Battle", recording);
            Assert.False((await client.Http.GetAsync($"prod-qmgame-replay/{rooms[i][..8]}/{rooms[i]}.rep")).IsSuccessStatusCode);
            fixture.Clock.Now += Fights.Length;
            await client.Call("Battle", recording);
        }

        Assert.Equal((int)eRefusal.UNVERIFIED, await client.Refusal("Battle", Recording(rooms[kept], length: 600_000)));
        var files = Directory.GetFiles(Path.Combine(fixture.Data, "replays"), $"*_{client.UserID:D8}.rep", SearchOption.AllDirectories);
        Assert.Equal(rooms.Skip(1).Order(), files.Select(Path.GetFileNameWithoutExtension).Order());
        await client.Call("Battle", Fights.ResultOf(client, eBattleType.FRIEND_SINGLE, eBattleResult.WIN, rooms[kept]));
        Assert.DoesNotContain(
            (await client.Call("WorldBattle"))["m_RecordList"]!, record => record["m_LOG_RESULT"]!["m_RoomName"]!.ToString() == rooms[kept]);

        static (string, object)[] Recording(string room, int length) =>
            [("mod", "Replay"), ("broom", room), ("replay_ver", 16), ("replay_data", new string('A', length))];
    }
}
