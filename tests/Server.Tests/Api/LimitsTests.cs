using Microsoft.Data.Sqlite;
using Quillmoor.Records;

namespace Quillmoor.Server.Tests;

/// <summary>What a client may store that doesn't play, but only sends calls.</summary>
public sealed class LimitsTests(ServerFixture fixture) : IClassFixture<ServerFixture>
{
    [Fact]
    public async Task Nobody_begins_more_battles_than_anybody_can_play()
    {
        using var client = await fixture.NewPlayer();
        var answers = new List<int>();
        for (var i = 0; i < 405; i++)
        {
            answers.Add(await client.Refusal("Battle", Fights.StartOf(client, eBattleType.PRACTICE, await fixture.OpenRoom(client))));
        }

        Assert.Equal([.. Enumerable.Repeat(0, 400), .. Enumerable.Repeat((int)eRefusal.TOO_OFTEN, 5)], answers);
        fixture.Clock.Now += TimeSpan.FromHours(3);
        await client.Call("Battle", Fights.StartOf(client, eBattleType.PRACTICE, await fixture.OpenRoom(client)));
    }

    [Fact]
    public async Task A_recorded_battle_cant_be_called_off()
    {
        using var client = await fixture.NewPlayer();
        var room = await fixture.OpenRoom(client);
        await client.Call("Battle", Fights.StartOf(client, eBattleType.ARENA, room));
        fixture.Clock.Now += Fights.Length;
        await client.Call("Battle", ("mod", "Replay"), ("broom", room), ("replay_data", "eJw"));
        await client.Call("Battle", ("mod", "CallOff"), ("broom", room));
        Assert.Equal(1, Ask($"SELECT count(*) FROM replays JOIN battles USING (room) WHERE room = '{room}'"));
    }

    [Fact]
    public async Task Only_a_players_latest_answers_are_kept()
    {
        using var client = await fixture.NewPlayer();
        var call = client.Body("");
        for (var i = 0; i < 150; i++)
        {
            call = client.Body("UserProfile", ("mod", nameof(T_USER_PROFILE.m_DisplayName)), ("id", Base64Url.StrEncode($"Rita {i}")));
            await client.Send(call);
        }

        Assert.InRange(Ask($"SELECT count(*) FROM replies WHERE request LIKE '{client.UserID}/%'"), 1, 101);
        Assert.NotEqual("", (await client.Call("Recall", ("id", call[AppConfigParam.REQUEST_CALL]))).ToString());
    }

    [Fact]
    public async Task A_report_that_counts_later_is_kept_without_the_long_log()
    {
        using var ada = await fixture.NewPlayer();
        using var bea = await fixture.NewPlayer("Bea");
        var (room, _) = await fixture.Meet(eBattleType.ARENA, ada, bea);
        fixture.Clock.Now += Fights.Length;
        var log = $$"""{ "m_Quest": { "m_PushFeature": [0, 7] }, "m_More": "{{new string('x', 1000 * 1000)}}" }""";
        await ada.Call("Battle", [.. Fights.ResultOf(ada, eBattleType.ARENA, eBattleResult.WIN, room), ("blog", log)]);

        Assert.InRange(Ask($"SELECT max(length(record)) FROM battles WHERE room = '{room}'"), 1, 5000);
        Assert.Equal([(0, 0), (1, 7)], BattleLog.CardsPlayed(BattleLog.Shorten(log)));
    }

    [Fact]
    public async Task Whoever_sends_many_calls_at_once_holds_up_only_their_own()
    {
        using var database = new Database(Path.Combine(fixture.Data, "other.db"));
        var desk = new CallDesk(database, new PlayerStore(database), new Limits(), new Relay(), () => { }, _ => []);
        var order = new List<int>();
        desk.AddOpen("Any", "", call =>
        {
            order.Add(call.UserID);
            return [];
        });

        using var isBusy = new ManualResetEventSlim();
        using var begin = new ManualResetEventSlim();
        var busy = Task.Run(() => database.InTransaction(() =>
        {
            isBusy.Set();
            return begin.Wait(TimeSpan.FromSeconds(10));
        }));
        isBusy.Wait();
        var calls = new[] { 1, 1, 1, 1, 1, 1, 2, 3 }.Select((id, number) => desk.Answer(new ApiCall(new Dictionary<string, string>
        {
            [AppConfigParam.API_SWITCH] = "Any",
            [AppConfigParam.VIEWER_ID] = $"{id}",
            [AppConfigParam.SSID] = "",
            [AppConfigParam.REQUEST_CALL] = $"{number}"
        }))).ToList();
        begin.Set();
        await Task.WhenAll([busy, .. calls]);

        // Rarely two of them share a line.
        Assert.NotEqual(1, order[1]);
    }

    private long Ask(string question)
    {
        using var database = Database.Connect(Path.Combine(fixture.Data, "players.db"));
        using var command = new SqliteCommand(question, database);
        return (long)command.ExecuteScalar()!;
    }
}
