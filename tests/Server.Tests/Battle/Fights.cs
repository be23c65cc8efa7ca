using Newtonsoft.Json.Linq;
using Quillmoor.Records;

namespace Quillmoor.Server.Tests;

/// <summary>Battles as reported by clients.</summary>
public static class Fights
{
    public static readonly TimeSpan Length = TimeSpan.FromMinutes(2);

    private static int _rooms;

    public static string NewRoom(this ServerFixture fixture, ApiClient client) =>
        $"{fixture.Clock.Now.AddSeconds(Interlocked.Increment(ref _rooms)):yyyyMMddHHmmss}_{client.UserID:D8}";

    /// <summary>Opens a room for the client and all computer players. Practice rooms never become chance battles.</summary>
    public static async Task<string> OpenRoom(this ServerFixture fixture, ApiClient client)
    {
        var room = fixture.NewRoom(client);
        await client.Call("Battle", ("mod", "Matching"), ("id", (int)eBattleType.PRACTICE), ("tp", 0), ("broom", room), ("beid", 0));
        await client.Call("NPC", ("num", 3), ("tp", 0));
        return room;
    }

    /// <summary>Starts a battle, lets time pass and reports how it ended.</summary>
    public static async Task<JObject> Fight(
        this ServerFixture fixture, ApiClient client, eBattleType type, eBattleResult result,
        int opponentID = 0, int chapter = 0, int episode = 0, int contest = 0)
    {
        var room = await fixture.OpenRoom(client);
        await client.Call("Battle", [.. StartOf(client, type, room, chapter, episode), ("brank", contest)]);
        if (opponentID > 0)
        {
            await client.Call("Battle", [.. StartOf(client, type, room), ("uid", opponentID)]);
        }

        fixture.Clock.Now += Length;
        return await client.Call(
            "Battle", [.. ResultOf(client, type, result, room), ("beid", opponentID), ("bchap", chapter), ("bepis", episode)]);
    }

    /// <summary>Lets players meet in the relay and begin a battle, half of them on each side. The first one owns the room.</summary>
    public static async Task<(string Room, RelaySeat[] Seats)> Meet(this ServerFixture fixture, eBattleType type, params ApiClient[] clients)
    {
        var room = await fixture.OpenRoom(clients[0]);
        var seats = new RelaySeat[clients.Length];
        foreach (var (i, client) in clients.Index())
        {
            seats[i] = fixture.Server.Relay.Enter(new RelayMember { UserID = client.UserID }, new NullListener());
            await (i == 0
                ? seats[i].CreateRoom(room, new() { [RoomProperties.ACCEPTANCE] = RoomProperties.OPEN }, 0)
                : seats[i].JoinRoom(room, below: clients.Length));
            await client.Call("Battle", [.. StartOf(client, type, room), ("bteam", i * 2 / clients.Length)]);
            await seats[i].Fight();
        }

        return (room, seats);
    }

    /// <summary>A message of the battle itself.</summary>
    public static Task Fight(this RelaySeat seat) => seat.RaiseEvent(RelayTerms.LastSceneEvent + 1, [], null);

    public static (string, object)[] StartOf(ApiClient client, eBattleType type, string room, int chapter = 0, int episode = 0) =>
    [
        ("mod", "Start"), ("uid", client.UserID), ("id", (int)type), ("broom", room), ("bteam", 0), ("bdeck", "1,1,1,1/3,1,1,1/5,1,1,1"),
        ("beid", "[1, 2]"), ("bowner", client.UserID), ("bchap", chapter), ("bepis", episode), ("bslot", 0)
    ];

    public static (string, object)[] ResultOf(ApiClient client, eBattleType type, eBattleResult result, string room) =>
    [
        ("mod", "Result"), ("uid", client.UserID), ("id", (int)type), ("broom", room), ("bres", (int)result), ("bstar", 2), ("bmvp", 101),
        ("blog", "{}"), ("bscr", 10), ("replay_ver", 16)
    ];
}
