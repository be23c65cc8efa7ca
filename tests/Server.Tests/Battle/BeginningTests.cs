using Microsoft.Extensions.Logging.Abstractions;
using Newtonsoft.Json.Linq;
using Quillmoor.Records;

namespace Quillmoor.Server.Tests;

/// <summary>Battles that somebody leaves before they begin cost the others nothing.</summary>
public sealed class BeginningTests(ServerFixture fixture) : IClassFixture<ServerFixture>, IAsyncLifetime
{
    private const int Event = 1;
    private const int Price = 2;

    private ApiClient _ada = null!;

    public async Task InitializeAsync()
    {
        fixture.Clock.Reset();
        _ada = await fixture.NewPlayer("Ada");
    }

    public Task DisposeAsync()
    {
        _ada.Dispose();
        return Task.CompletedTask;
    }

    /// <summary>The other player closes the game while the battle loads, and Ada searches again.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task An_event_charges_its_stars_once_and_only_for_a_battle_that_begins(bool isRestarted)
    {
        var stars = (await _ada.Login()).Item(ITEM_ID.STAR);
        for (var search = 0; search < 3; search++)
        {
            var (left, seat) = await Prepare(eBattleType.LIMITED_EVENT);
            await seat.Leave();
            await (isRestarted ? Restart() : Task.CompletedTask);
            await _ada.Call("Battle", ("mod", "CallOff"), ("broom", left));
            await _ada.Call("Battle", ("mod", "CallOff"), ("broom", left));
            Assert.Equal(stars, (await _ada.Call("LoadUser")).Item(ITEM_ID.STAR));
        }

        var (room, fighter) = await Prepare(eBattleType.LIMITED_EVENT);
        await fighter.Fight();
        await fighter.Fight();
        Assert.Equal(stars - Price, (await _ada.Call("LoadUser")).Item(ITEM_ID.STAR));

        await (isRestarted ? Restart() : Task.CompletedTask);
        fixture.Clock.Now += Fights.Length;
        await _ada.Call("Battle", Fights.ResultOf(_ada, eBattleType.LIMITED_EVENT, eBattleResult.WIN, room));
        Assert.Equal(stars - Price, (await _ada.Call("LoadUser")).Item(ITEM_ID.STAR));
    }

    /// <summary>The game is closed while it loads the battle, and with it the player's own server.</summary>
    [Fact]
    public async Task Closing_the_game_before_a_battle_costs_neither_stars_nor_a_defeat()
    {
        var before = await _ada.Login();
        await Prepare(eBattleType.LIMITED_EVENT);
        await Restart();
        var after = await _ada.Login();
        Assert.Equal(before.Item(ITEM_ID.STAR), after.Item(ITEM_ID.STAR));
        Assert.DoesNotContain(after["m_T_BATTLE"]!, battles => (int)battles["m_Lose"]! > 0);
    }

    [Fact]
    public async Task Whoever_has_too_few_stars_for_an_event_hears_it_before_the_battle()
    {
        while ((await _ada.Call("LoadUser")).Item(ITEM_ID.STAR) >= Price)
        {
            await fixture.Fight(_ada, eBattleType.LIMITED_EVENT, eBattleResult.WIN, contest: Event);
        }

        var start = Fights.StartOf(_ada, eBattleType.LIMITED_EVENT, await fixture.OpenRoom(_ada));
        Assert.Equal((int)eRefusal.NOT_NOW, await _ada.Refusal("Battle", [.. start, ("brank", Event)]));
    }

    /// <summary>Every battle of this server is a chance battle, up to three a day.</summary>
    [Fact]
    public async Task A_chance_battle_that_never_begins_comes_again()
    {
        for (var search = 0; search < 5; search++)
        {
            var (left, seat) = await Prepare(eBattleType.ARENA);
            await seat.Leave();
            await _ada.Call("Battle", ("mod", "CallOff"), ("broom", left));
        }

        var matching = await Open(fixture.NewRoom(_ada));
        Assert.Equal(1, matching["m_CHANCE_DATA"]!["m_M_CHANCE_SYSTEM"]!["m_ChanceType"]);
    }

    [Fact]
    public async Task Opening_many_rooms_finds_no_more_chances()
    {
        using var database = new Database(":memory:");
        var tables = GameTables.Load(ProjectFolder.Content, "", NullLogger.Instance);
        var chances = new ChanceBattles(database, tables, new Rewards(tables, new Random(1)), new Random(1));
        var found = await database.InTransaction(() => Enumerable.Range(0, 200).Select(number =>
        {
            var player = new Player();
            return Enumerable.Range(0, 20)
                .Select(second => chances.Draw(player, eBattleType.ARENA, $"202605201200{second:D2}_{number:D8}").m_M_CHANCE_SYSTEM.m_ChanceID)
                .Distinct().Single();
        }).ToList());
        Assert.InRange(found.Count(chance => chance > 0), 1, found.Count - 1);
    }

    /// <summary>A program opens them all before it fights.</summary>
    [Fact]
    public async Task One_lucky_decision_brings_only_one_chance_battle()
    {
        var rooms = Enumerable.Range(0, 5).Select(_ => fixture.NewRoom(_ada)).ToList();
        foreach (var room in rooms)
        {
            await Open(room);
        }

        var found = 0;
        foreach (var room in rooms)
        {
            await _ada.Call("Battle", ("mod", "Matching"), ("id", (int)eBattleType.PRACTICE), ("tp", 0), ("broom", room), ("beid", 0));
            await _ada.Call("Battle", Fights.StartOf(_ada, eBattleType.ARENA, room));
            fixture.Clock.Now += Fights.Length;
            var result = await _ada.Call("Battle", Fights.ResultOf(_ada, eBattleType.ARENA, eBattleResult.WIN, room));
            found += result["m_chanceRewardData"]!.Any() ? 1 : 0;
        }

        Assert.Equal(1, found);
    }

    [Fact]
    public async Task Friends_see_a_battle_only_once_it_has_begun()
    {
        using var bea = await fixture.NewPlayer("Bea");
        await _ada.Befriend(bea);
        var (room, seat) = await Prepare(eBattleType.ARENA);
        var computer = (int)(await _ada.Call("NPC", ("num", 1), ("tp", 0)))["m_NPCData"]![0]!["m_T_USER_PROFILE"]!["m_UserID"]!;
        await bea.Call("Friend", ("mod", "Push"), ("id", computer));
        await _ada.Call("Battle", [.. Fights.StartOf(_ada, eBattleType.ARENA, room), ("uid", computer)]);
        Assert.Equal(["", ""], await Rooms());
        await seat.Fight();
        Assert.Equal([room, room], await Rooms());

        async Task<IEnumerable<string?>> Rooms() =>
            (await bea.Call("Friend", ("mod", "List")))["m_FriendList"]!.Select(friend => (string?)friend["m_BattleRoom"]);
    }

    /// <summary>Whoever believes that a friend is free calls them, and waits in vain.</summary>
    [Theory]
    [InlineData(eBattleType.ARENA, 1)]
    [InlineData(eBattleType.FREE_MULTI, 2)]
    public async Task Friends_see_that_somebody_fights_though_they_cant_watch_it_or_no_longer(eBattleType type, int begun)
    {
        using var bea = await fixture.NewPlayer("Bea");
        await _ada.Befriend(bea);
        var (_, seat) = await Prepare(type);
        Assert.Equal(1, await State());
        await seat.Fight();
        Assert.Equal(begun, await State());
        fixture.Clock.Now += TimeSpan.FromMinutes(2);
        Assert.Equal(2, await State());
        await seat.Leave();
        Assert.Equal(1, await State());

        // Battles without others have no room at the relay, and no result when they are given up.
        var alone = $"{fixture.NewRoom(_ada)}_C0DE";
        await Open(alone);
        await _ada.Call("Battle", Fights.StartOf(_ada, eBattleType.STORY, alone, chapter: 1, episode: 1));
        Assert.Equal(2, await State());
        await _ada.Call("Battle", ("mod", "Log"), ("blog", "{}"));
        Assert.Equal(1, await State());

        async Task<int> State() => (int)(await bea.Call("Friend", ("mod", "List")))["m_FriendList"]!.Single()["m_GameState"]!;
    }

    private Task<JObject> Open(string room) =>
        _ada.Call("Battle", ("mod", "Matching"), ("id", (int)eBattleType.ARENA), ("tp", 0), ("broom", room), ("beid", 0));

    private async Task Restart()
    {
        await fixture.Restart();
        var ada = fixture.Reopen(_ada);
        ada.Session = _ada.Session;
        _ada.Dispose();
        _ada = ada;
    }

    /// <summary>Ada's client has met others, and loads the battle.</summary>
    private async Task<(string Room, RelaySeat Seat)> Prepare(eBattleType type)
    {
        var room = fixture.NewRoom(_ada);
        var seat = fixture.Server.Relay.Enter(new RelayMember { UserID = _ada.UserID }, new NullListener());
        await seat.CreateRoom(room, [], 0);
        await _ada.Call("Battle", ("mod", "Matching"), ("id", (int)type), ("tp", 0), ("broom", room), ("beid", 0));
        await _ada.Call("Battle", [.. Fights.StartOf(_ada, type, room), ("brank", Event)]);
        return (room, seat);
    }
}
