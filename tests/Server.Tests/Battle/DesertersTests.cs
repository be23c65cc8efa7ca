using Newtonsoft.Json.Linq;
using Quillmoor.Records;
using static Quillmoor.Server.eBattleResult;

namespace Quillmoor.Server.Tests;

/// <summary>Players who leave battles in the arena, where points are at stake.</summary>
public sealed class DesertersTests(ServerFixture fixture) : IClassFixture<ServerFixture>, IAsyncLifetime
{
    private ApiClient _ada = null!;
    private ApiClient _bea = null!;

    public async Task InitializeAsync()
    {
        fixture.Clock.Reset();
        _ada = await NewPlayerWithPoints("Ada");
        _bea = await NewPlayerWithPoints("Bea");
    }

    public Task DisposeAsync()
    {
        _ada.Dispose();
        _bea.Dispose();
        return Task.CompletedTask;
    }

    /// <summary>Ada goes on against the computer that plays for Bea.</summary>
    [Theory]
    [InlineData(LOSE, false, 0, -10)]
    [InlineData(LOSE, true, 0, -10)]
    [InlineData(DRAW, false, 0, -10)]
    [InlineData(WIN, true, 20, -9)]
    public async Task The_deserter_loses_and_the_player_who_stays_doesnt(eBattleResult result, bool isBeaBackFirst, int points, int deserters)
    {
        var (adas, beas) = (await _ada.Login(), await _bea.Login());
        var (room, seats) = await fixture.Meet(eBattleType.ARENA, _ada, _bea);
        await seats[1].Leave();
        fixture.Clock.Now += Fights.Length;
        await _ada.Call("Battle", ("mod", "Replay"), ("broom", room), ("replay_ver", 16), ("replay_data", "eJw"));
        if (isBeaBackFirst)
        {
            await _bea.Login();
        }

        await _ada.Call("Battle", [.. Fights.ResultOf(_ada, eBattleType.ARENA, result, room), ("bleft", $"[{_bea.UserID}]")]);

        Assert.Equal((points, 0, 0), Change(adas, await _ada.Login()));
        await fixture.Restart();
        using var bea = fixture.Reopen(_bea);
        Assert.Equal((deserters, 1, 0), Change(beas, await bea.Login()));

        // Ada's client has recorded the battle, so that Bea can watch it, too.
        var history = await bea.Call("Battle", ("mod", "History"), ("id", (int)eBattleType.ARENA));
        Assert.Equal(VersionManager.Battle, history["m_History"]![0]!["m_LOG_RESULT"]!["m_ReplayVer"]);
    }

    /// <summary>A report that was only late arrives after the login and before the player's state is loaded.</summary>
    [Theory]
    [InlineData("closes the game", -10, 1)]
    [InlineData("begins another battle", -10, 1)]
    [InlineData("reports a victory late", 20, 0)]
    [InlineData("calls off", -10, 1)]
    public async Task A_battle_against_the_computer_that_a_player(string ending, int points, int defeats)
    {
        var before = await _ada.Login();
        var (room, seats) = await fixture.Meet(eBattleType.ARENA, _ada);
        fixture.Clock.Now += Fights.Length;
        await seats[0].Leave();
        if (ending == "begins another battle")
        {
            await _ada.Call("Battle", Fights.StartOf(_ada, eBattleType.PRACTICE, await fixture.OpenRoom(_ada)));
        }
        else if (ending == "calls off")
        {
            await _ada.Call("Battle", ("mod", "CallOff"), ("broom", room));
        }

        _ada.Take(await _ada.Call("Login"));
        if (ending == "reports a victory late")
        {
            await _ada.Call("Battle", Fights.ResultOf(_ada, eBattleType.ARENA, WIN, room));
        }

        Assert.Equal((points, defeats, 0), Change(before, await _ada.Call("LoadUser")));
    }

    /// <summary>Bea has won. Her game keeps its report, and sends it at its next start.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task Who_closes_the_game_right_after_a_victory_has_won(bool isBeaBackFirst)
    {
        var (adas, beas) = (await _ada.Login(), await _bea.Login());
        var (room, seats) = await fixture.Meet(eBattleType.ARENA, _ada, _bea);
        fixture.Clock.Now += Fights.Length;
        await seats[1].Leave();
        foreach (var isBeas in (bool[])[isBeaBackFirst, !isBeaBackFirst])
        {
            if (isBeas)
            {
                _bea.Take(await _bea.Call("Login"));
            }

            await (isBeas ? _bea : _ada).Call(
                "Battle", Fights.ResultOf(isBeas ? _bea : _ada, eBattleType.ARENA, isBeas ? WIN : LOSE, room));
        }

        await seats[0].Leave();
        Assert.Equal((-10, 1, 1), Change(adas, await _ada.Login()));
        Assert.Equal((20, 0, 0), Change(beas, await _bea.Login()));
    }

    /// <summary>Bea's game comes back each time before Ada's would give her up, and then claims a victory over the computer.</summary>
    [Fact]
    public async Task Who_stands_still_again_and_again_is_out_of_the_battle_and_has_lost()
    {
        var (adas, beas) = (await _ada.Login(), await _bea.Login());
        var (room, seats) = await fixture.Meet(eBattleType.ARENA, _ada, _bea);
        for (var second = 0; second < 33; second++)
        {
            fixture.Server.Relay.Pass(TimeSpan.FromSeconds(1));
            await seats[0].Miss(2);
            await (second % 11 == 10 ? seats[1].Fight() : Task.CompletedTask);
        }

        fixture.Clock.Now += Fights.Length;
        await _ada.Call("Battle", [.. Fights.ResultOf(_ada, eBattleType.ARENA, LOSE, room), ("bleft", $"[{_bea.UserID}]")]);
        await _bea.Call("Battle", [.. Fights.ResultOf(_bea, eBattleType.ARENA, WIN, room), ("bleft", $"[{_ada.UserID}]")]);
        Assert.Equal((0, 0, 0), Change(adas, await _ada.Login()));
        Assert.Equal((-10, 1, 0), Change(beas, await _bea.Login()));
    }

    /// <summary>If both are gone at once, perhaps the server was unreachable, and nobody has lost.</summary>
    [Theory]
    [InlineData(0, false, 0, 0)]
    [InlineData(12, false, -10, 1)]
    [InlineData(12, true, -10, 1)]
    public async Task Of_two_who_leave_a_battle_only_the_first_has_lost(int seconds, bool isBeaBackFirst, int points, int defeats)
    {
        var (adas, beas) = (await _ada.Login(), await _bea.Login());
        var (_, seats) = await fixture.Meet(eBattleType.ARENA, _ada, _bea);
        await seats[1].Leave();
        fixture.Server.Relay.Pass(TimeSpan.FromSeconds(seconds));
        await seats[0].Fight();
        await seats[0].Leave();

        var beasNow = isBeaBackFirst ? await _bea.Login() : null;
        Assert.Equal((0, 0, 0), Change(adas, await _ada.Login()));
        Assert.Equal((points, defeats, 0), Change(beas, beasNow ?? await _bea.Login()));
    }

    /// <summary>Both lose their line, and Ada's game notices it a little earlier.</summary>
    [Fact]
    public async Task A_server_that_was_unreachable_for_a_while_costs_nobody_a_defeat()
    {
        var (adas, beas) = (await _ada.Login(), await _bea.Login());
        var (_, seats) = await fixture.Meet(eBattleType.ARENA, _ada, _bea);
        await seats[0].Leave();
        await _ada.Login();
        await seats[1].Leave();
        Assert.Equal((0, 0, 0), Change(beas, await _bea.Login()));
        Assert.Equal((0, 0, 0), Change(adas, await _ada.Login()));
    }

    /// <summary>The players' lines broke while they were still preparing, so that nobody could call the battle off.</summary>
    [Theory]
    [InlineData(false, 0, 0)]
    [InlineData(true, -10, 1)]
    public async Task Only_a_battle_that_has_begun_is_lost_by_leaving(bool hasBegun, int points, int defeats)
    {
        var before = await _ada.Login();
        var room = await fixture.OpenRoom(_ada);
        var seat = fixture.Server.Relay.Enter(new RelayMember { UserID = _ada.UserID }, new NullListener());
        await seat.CreateRoom(room, [], 0);
        await _ada.Call("Battle", Fights.StartOf(_ada, eBattleType.ARENA, room));
        await (hasBegun ? seat.Fight() : Task.CompletedTask);
        await seat.Leave();
        Assert.Equal((points, defeats, 0), Change(before, await _ada.Login()));
    }

    [Fact]
    public async Task The_fourth_victory_of_a_week_over_the_same_player_brings_and_costs_nothing()
    {
        var before = BestOfBattles(await _ada.Login());
        var gains = new List<(int Points, int Cost, bool HasRewards, bool IsLimit)>();
        for (var battle = 1; battle <= 5; battle++)
        {
            // From a Wednesday to the next Monday.
            fixture.Clock.Now += battle is 5 ? TimeSpan.FromDays(2) : TimeSpan.FromDays(1);
            await _ada.Call("Battle", ("mod", "RewardReset"));
            var (room, seats) = await fixture.Meet(eBattleType.ARENA, _ada, _bea);
            fixture.Clock.Now += Fights.Length;
            var defeat = _bea.Call("Battle", Fights.ResultOf(_bea, eBattleType.ARENA, LOSE, room));
            var victory = await _ada.Call("Battle", Fights.ResultOf(_ada, eBattleType.ARENA, WIN, room));
            var cost = (int)(await defeat)["m_ArenaPoint"]!;
            await Task.WhenAll(seats.Select(seat => seat.Leave()));
            gains.Add(((int)victory["m_ArenaPoint"]!, cost, victory["m_mainRewardData"]?.Any() == true, (bool)victory["m_OpponentLimit"]!));
        }

        Assert.Equal([true, true, true, false, true], gains.Select(gain => gain.Points > 0));
        Assert.Equal([true, true, true, false, true], gains.Select(gain => gain.Cost < 0));
        Assert.Equal([true, true, true, false, true], gains.Select(gain => gain.HasRewards));
        Assert.Equal([false, false, false, true, false], gains.Select(gain => gain.IsLimit));
        Assert.Equal(before + gains.Count, BestOfBattles(await _ada.Login()));

        static int BestOfBattles(JObject state) => (int)state.Unit(101)["m_MVP"]!;
    }

    private async Task<ApiClient> NewPlayerWithPoints(string name)
    {
        const int victories = 4;
        var client = await fixture.NewPlayer(name);
        for (var battle = 0; battle < victories; battle++)
        {
            await fixture.Fight(client, eBattleType.ARENA, WIN);
        }

        return client;
    }

    /// <summary>The player's points, defeats, and defeats in a row: after a few of those, opponents become easier.</summary>
    private static (int Points, int Defeats, int InRow) Change(JObject before, JObject after)
    {
        return (Points(after) - Points(before), Defeats(after, "m_Lose") - Defeats(before, "m_Lose"), Defeats(after, "m_LossingStreak"));

        static int Points(JObject state) => (int)state["m_T_ARENA_RANK"]!["m_Point"]!;

        static int Defeats(JObject state, string field) =>
            (int)state["m_T_BATTLE"]!.Single(battles => (int)battles["m_BattleType"]! == (int)eBattleType.ARENA)[field]!;
    }
}
