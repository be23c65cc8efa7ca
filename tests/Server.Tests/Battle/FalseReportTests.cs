using Newtonsoft.Json.Linq;
using Quillmoor.Records;
using static Quillmoor.Server.eBattleResult;

namespace Quillmoor.Server.Tests;

/// <summary>Programs that say about a battle whatever is best for their player.</summary>
public sealed class FalseReportTests(ServerFixture fixture) : IClassFixture<ServerFixture>, IAsyncLifetime
{
    private ApiClient _ada = null!;
    private ApiClient _bea = null!;

    public async Task InitializeAsync()
    {
        fixture.Clock.Reset();
        (_ada, _bea) = (await fixture.NewPlayer("Ada"), await fixture.NewPlayer("Bea"));
    }

    public Task DisposeAsync()
    {
        _ada.Dispose();
        _bea.Dispose();
        return Task.CompletedTask;
    }

    [Fact]
    public async Task Battles_begun_in_the_same_second_dont_count()
    {
        var rooms = new List<string>();
        for (var i = 0; i < 3; i++)
        {
            rooms.Add(await fixture.OpenRoom(_ada));
            await _ada.Call("Battle", Fights.StartOf(_ada, eBattleType.ARENA, rooms[i]));
        }

        fixture.Clock.Now += Fights.Length;
        foreach (var room in rooms)
        {
            Assert.Null((await Report(_ada, WIN, room))["m_mainRewardData"]);
        }
    }

    /// <summary>Bea has lost.</summary>
    [Theory]
    [InlineData("claims the victory at once")]
    [InlineData("calls the battle off")]
    [InlineData("says something else later")]
    [InlineData("says something else at once")]
    [InlineData("claims the victory when both are gone")]
    public async Task The_loser_pays_who(string lie)
    {
        var (room, seats) = await fixture.Meet(eBattleType.ARENA, _ada, _bea);
        fixture.Clock.Now += TimeSpan.FromSeconds(2);
        if (lie == "claims the victory at once")
        {
            await Report(_bea, WIN, room);
        }

        fixture.Clock.Now += Fights.Length;
        if (lie == "calls the battle off")
        {
            await _bea.Call("Battle", ("mod", "CallOff"), ("broom", room));
            await seats[1].Leave();
        }
        else if (lie == "says something else later")
        {
            await Report(_bea, LOSE, room);
        }
        else if (lie == "says something else at once")
        {
            await Report(_bea, LOSE, room);
            await Report(_bea, WIN, room);
        }
        else if (lie == "claims the victory when both are gone")
        {
            await Task.WhenAll(seats.Select(seat => seat.Leave()));
        }

        await Report(_ada, WIN, room);
        if (lie is "says something else later" or "claims the victory when both are gone")
        {
            await Report(_bea, WIN, room);
        }

        Assert.Equal((1, 0), await Standing(_ada));
        Assert.Equal((0, 1), await Standing(_bea));
    }

    [Fact]
    public async Task Two_cannot_both_win_a_battle()
    {
        var (room, _) = await fixture.Meet(eBattleType.ARENA, _ada, _bea);
        fixture.Clock.Now += Fights.Length;
        foreach (var result in (eBattleResult[])[LOSE, WIN])
        {
            await Report(_ada, result, room);
            await _bea.Send(_bea.Body("Battle", Fights.ResultOf(_bea, eBattleType.ARENA, result, room)));
        }

        Assert.Equal(0, (await Standing(_ada)).Won + (await Standing(_bea)).Won);
    }

    /// <summary>The battle takes long, as lines may be slow.</summary>
    [Fact]
    public async Task Nobody_wins_by_saying_that_the_other_has_left_who_is_still_there()
    {
        var (room, _) = await fixture.Meet(eBattleType.ARENA, _ada, _bea);
        fixture.Clock.Now += TimeSpan.FromMinutes(7);
        await _ada.Call("Battle", [.. Fights.ResultOf(_ada, eBattleType.ARENA, WIN, room), ("bleft", $"[{_bea.UserID}]")]);
        Assert.Equal((0, 0), await Standing(_ada));

        await Report(_bea, WIN, room);
        Assert.Equal((0, 0), await Standing(_bea));
    }

    private static Task<JObject> Report(ApiClient client, eBattleResult result, string room) =>
        client.Call("Battle", Fights.ResultOf(client, eBattleType.ARENA, result, room));

    private static async Task<(int Won, int Lost)> Standing(ApiClient client)
    {
        var battles = (await client.Login())["m_T_BATTLE"]!.Where(entry => (int)entry["m_BattleType"]! == (int)eBattleType.ARENA).ToList();
        return (battles.Sum(entry => (int)entry["m_Win"]!), battles.Sum(entry => (int)entry["m_Lose"]!));
    }
}
