namespace Quillmoor.Battle.Tests;

public sealed class WatchingTests
{
    [Fact]
    public void A_watcher_sees_the_same_battle_and_leaves_unnoticed()
    {
        var room = new FakeRoom(clients: 3, delay: 2);
        var players = LockstepClient.JoinBoth(room, seed: 2);
        var watcher = LockstepClient.Watch(seed: 2, room.Join());
        LockstepClient.Run(room, [.. players, watcher], steps: 1000);

        Assert.InRange(watcher.Context.Ticks, 980, 990);
        Assert.Equal("", players[0].FindDifference(watcher));
        Assert.All(watcher.Context.Players, player => Assert.Empty(player.m_SyncPlayer.m_CommandList));

        watcher.Manager.PauseSync();
        watcher.Manager.EndSync();
        LockstepClient.Run(room, players, steps: 100);
        Assert.All(players, client => Assert.InRange(client.Context.Ticks, 1080, 1095));
        Assert.DoesNotContain(room.Sent, message => message.Sender == 3);
    }

    [Fact]
    public void A_watcher_who_joins_late_sees_the_same_battle()
    {
        var room = new FakeRoom(clients: 3, delay: 2);
        var players = LockstepClient.JoinBoth(room, seed: 4);
        LockstepClient.Run(room, players, steps: 700);
        var connection = room.Join();
        LockstepClient.Run(room, players, steps: 5);

        var record = StoreAndRead(players[0].Manager.GetSaveRecord());
        var watcher = LockstepClient.Watch(seed: 4, connection, record);
        watcher.Manager.FixedUpdate();
        Assert.InRange(watcher.Context.Ticks, 680, 700);

        LockstepClient.Run(room, [.. players, watcher], steps: 1000);
        Assert.InRange(watcher.Context.Ticks, 1680, 1700);
        Assert.Equal("", players[0].FindDifference(watcher));
    }

    /// <summary>After a hiccup, and when the battle has just loaded, the news is there together with many inputs.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_watcher_who_hears_late_that_a_player_has_left_sees_the_same_battle(bool hasJustCome)
    {
        var room = new FakeRoom(clients: 3);
        var players = LockstepClient.JoinBoth(room, seed: 2);
        var connection = room.Join();
        var watcher = hasJustCome ? null : LockstepClient.Watch(seed: 2, connection);
        LockstepClient.Run(room, hasJustCome ? players : [.. players, watcher], steps: 100);
        watcher ??= LockstepClient.Watch(seed: 2, connection, StoreAndRead(players[0].Manager.GetSaveRecord()));

        LockstepClient.Run(room, players, steps: 5);
        LockstepClient.Run(room, [players[1]], steps: 20);
        room.Players = [.. room.Players.Where(player => player.Id != 1)];
        LockstepClient.Run(room, [players[1]], steps: 5);
        LockstepClient.Run(room, [players[1], watcher], steps: 500);

        Assert.InRange(watcher.Context.Ticks, 585, 610);
        Assert.Equal("", players[1].FindDifference(watcher));
    }

    [Fact]
    public void A_watcher_without_data_is_notified_and_stops()
    {
        var room = new FakeRoom(clients: 3, delay: 2);
        var players = LockstepClient.JoinBoth(room, seed: 2);
        var watcher = LockstepClient.Watch(seed: 2, room.Join());
        var isGone = false;
        watcher.Manager.SetInfoDisconnectCallback(() => isGone = true);
        LockstepClient.Run(room, [.. players, watcher], steps: 500);

        LockstepClient.Run(room, [watcher], steps: 500);

        Assert.True(isGone);
        Assert.Equal(SyncState.ENDED, watcher.Manager.State);
        Assert.InRange(watcher.Context.Ticks, 480, 500);
    }

    [Fact]
    public void A_replay_shows_the_battle_to_its_end_even_when_a_player_left_in_the_middle()
    {
        var room = new FakeRoom(clients: 2);
        var player = LockstepClient.JoinBoth(room, seed: 5)[0];
        while (!player.Context.EndOfTheMatch)
        {
            room.Step();
            player.Manager.FixedUpdate();
        }

        var replay = LockstepClient.Watch(seed: 5, null, StoreAndRead(player.Manager.GetSaveRecord()));
        replay.Manager.SetGameSpeed(4);

        Assert.Equal("", player.FindDifference(replay));
        Assert.True(replay.Context.EndOfTheMatch);
    }

    /// <summary>Its player sends nothing more, and the others play the result on their own.</summary>
    [Fact]
    public void A_decided_battle_that_somebody_leaves_first_can_be_replayed()
    {
        var room = new FakeRoom(clients: 2);
        var players = LockstepClient.JoinBoth(room, seed: 5);
        while (!players[0].Context.EndOfTheMatch)
        {
            LockstepClient.Run(room, players, steps: 1);
        }

        LockstepClient.Run(room, [players[0]], steps: 5);
        players[1].Manager.EndSync();
        LockstepClient.Run(room, [players[0]], steps: 50);
        Assert.NotNull(StoreAndRead(players[0].Manager.GetSaveRecord()));
    }

    /// <summary>Recordings are stored, and not only this program reads them.</summary>
    [Fact]
    public void A_record_lists_each_players_ticks()
    {
        var player = new SimpleSyncPlayer(3, "Rita") { m_TakeOverTick = 40 };
        player.AddData(0, new InputData());
        player.AddData(1, new InputData());

        Assert.Equal(
            [3, 4, 0, 0, 0, .. "Rita"u8, 2, 0, 0, 0, 0, 0, 0, 0, 1, 0, 0, 0, 1, 0, 0, 0, 1, 0, 0, 0],
            new ReplayRecord([player]).ToReplayBytes());
    }

    [Fact]
    public void A_damaged_record_is_refused()
    {
        var room = new FakeRoom(clients: 2);
        var players = LockstepClient.JoinBoth(room, seed: 1);
        LockstepClient.Run(room, players, steps: 20);
        var bytes = players[0].Manager.GetSaveRecord().ToReplayBytes();

        Assert.NotNull(ReplayRecord.FromReplayBytes(bytes, playerCount: 2, []));
        Assert.Null(ReplayRecord.FromReplayBytes(bytes, playerCount: 4, []));
        Assert.All(Enumerable.Range(0, bytes.Length / 2), length => Assert.Null(ReplayRecord.FromReplayBytes(bytes.AsSpan(0, length), 2, [])));
        Assert.Null(ReplayRecord.FromReplayBytes([.. bytes, .. bytes], 4, []));
    }

    /// <summary>Playback would never get past the gap.</summary>
    [Fact]
    public void A_record_without_one_of_its_ticks_is_refused()
    {
        var players = new[] { new SimpleSyncPlayer(1, "one"), new SimpleSyncPlayer(2, "two") };
        for (var tick = 0; tick < 30; tick++)
        {
            players[0].AddData(tick, new InputData());
            players[1].AddData(tick == 20 ? 30 : tick, new InputData());
        }

        Assert.Null(StoreAndRead(new ReplayRecord([.. players])));
    }

    /// <summary>The computer player has the same number here as the first spectator in the room.</summary>
    [Fact]
    public void A_watcher_cant_control_a_battle_against_the_computer()
    {
        var room = new FakeRoom(clients: 1);
        var player = LockstepClient.AgainstComputer(room, seed: 1);
        room.Players = [.. room.Players, new SimpleSyncPlayerInfo(2, "watcher")];
        foreach (var (code, content) in (ReadOnlySpan<(byte, byte)>)[
            (SyncEvents.CONTROL_CODE, SyncEvents.CONTROL_EVENT_PAUSE), (SyncEvents.CONTROL_CODE, SyncEvents.CONTROL_EVENT_END),
            (SyncEvents.EXIT_NOTICE, 2), (SyncEvents.EXIT_NOTICE_NORMAL, 2)])
        {
            LockstepClient.Run(room, [player], steps: 50);
            room.Send(2, code, [content]);
        }

        LockstepClient.Run(room, [player], steps: 50);
        Assert.Equal((SyncState.RUNNING, 239), (player.Manager.State, player.Context.Ticks));
    }

    private static ReplayRecord StoreAndRead(ReplayRecord record) =>
        ReplayRecord.FromReplayBytes(record.ToReplayBytes(), playerCount: 2, record.TakeOverTicks);
}
