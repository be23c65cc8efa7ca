namespace Quillmoor.Battle.Tests;

/// <summary>
/// However a player leaves a running battle, the computer takes over in the same tick for all other players and spectators.
/// </summary>
public sealed class LeavingTests
{
    private const int ShortLine = 2;

    public enum Way
    {
        SendsExitNotice,
        EndsItsSync,
        Pauses,
        SendsEndEvent,
        DropsOutOfTheRoom,
        StopsSending,
        RunsTooSlowly,
        SendsNoChecksums
    }

    /// <summary>Players who vote on another may have received different inputs, which only some of the battles show.</summary>
    public static IEnumerable<object[]> Cases =>
        from way in Enum.GetValues<Way>()
        from players in (int[])[2, 4]
        from seed in way == Way.SendsNoChecksums && players == 4 ? (int[])[3, 8, 20, 22] : [3]
        select new object[] { way, players, seed };

    [Theory]
    [MemberData(nameof(Cases))]
    public void The_computer_replaces_a_player_who(Way way, int players, int seed)
    {
        var room = new FakeRoom(players + 1, delay: ShortLine, jitter: 5);
        LockstepClient[] clients = players == 2 ? LockstepClient.JoinBoth(room, seed) : LockstepClient.JoinFour(room, seed);
        var watcher = LockstepClient.Watch(seed, room.Join(), playersPerTeam: players / 2);
        LockstepClient.Run(room, [.. clients, watcher], steps: 400);
        var lost = clients[0].Context.Players[1];
        var units = lost.m_BattleInfoPlayer.m_Unit.Count;

        LockstepClient[] left = [.. clients.Where((_, no) => no != 1), watcher];
        Go(way, room, clients[1], left);
        LockstepClient.Run(room, left, steps: 1200);

        Assert.All(left, client => Assert.Equal((SyncState.RUNNING, false), (client.Manager.State, client.Manager.IsOpponentTimeOut())));
        Assert.All(left[1..], client => Assert.Equal("", left[0].FindDifference(client)));
        Assert.All(left, client => Assert.Equal(client.Context.Settings.Computer.AILevel, client.Context.Players[1].m_AILevel));
        Assert.True(lost.m_BattleInfoPlayer.m_Unit.Count > units);
        Assert.True(left[0].Context.Ticks > 1200, $"{left[0].Context.Ticks} ticks");
    }

    /// <summary>Otherwise the battles would diverge, and end for everybody.</summary>
    [Fact]
    public void The_computer_replaces_a_player_even_where_a_developer_has_switched_it_off()
    {
        var room = new FakeRoom(clients: 4, delay: ShortLine);
        var clients = LockstepClient.JoinFour(room, seed: 3);
        clients[0].Context.IsAIExec = false;
        LockstepClient[] left = [clients[0], .. clients[2..]];
        Go(Way.SendsExitNotice, room, clients[1], left);
        LockstepClient.Run(room, left, steps: 500);
        Assert.All(left, client => Assert.False(client.Context.EndOfTheMatch));
    }

    /// <summary>Otherwise the player would fight on alone, and could take the victory.</summary>
    [Fact]
    public void A_player_given_up_by_several_others_leaves_the_room()
    {
        var room = new FakeRoom(clients: 4, delay: ShortLine);
        var clients = LockstepClient.JoinFour(room, seed: 3);
        LockstepClient.Run(room, clients, steps: 50);
        Go(Way.RunsTooSlowly, room, clients[1], [clients[0], .. clients[2..]]);
        LockstepClient.Run(room, clients, steps: 10);
        Assert.Equal([1, 3, 4], room.Players.Select(player => (int)player.Id));
    }

    /// <summary>Many leave when a battle stalls.</summary>
    [Fact]
    public void A_player_who_leaves_doesnt_shorten_the_wait_for_another()
    {
        var room = new FakeRoom(clients: 5, delay: ShortLine);
        var clients = LockstepClient.JoinFour(room, seed: 3);
        var watcher = LockstepClient.Watch(seed: 3, room.Join(), playersPerTeam: 2);
        LockstepClient.Run(room, [.. clients, watcher], steps: 100);
        LockstepClient[] waiting = [clients[0], clients[1], watcher];
        LockstepClient.Run(room, [.. waiting, clients[3]], steps: 30);
        clients[3].Manager.SendExitNotice(disableCallback: false);
        LockstepClient.Run(room, waiting, steps: 300);
        LockstepClient.Run(room, [.. waiting, clients[2]], steps: 100);
        Assert.All(waiting, client => Assert.Equal((SyncState.RUNNING, true), (client.Manager.State, client.Context.Players[2].IsHuman)));
        Assert.InRange(clients[2].Context.Ticks, 180, 220);
    }

    [Fact]
    public void A_client_offline_after_the_decision_still_sees_the_end()
    {
        var room = new FakeRoom(clients: 2, delay: ShortLine);
        var clients = LockstepClient.JoinBoth(room, seed: 3);
        while (!clients[1].Context.EndOfTheMatch)
        {
            LockstepClient.Run(room, clients, steps: 1);
        }

        (room.IsOnline, room.Loses) = (false, (_, _) => true);
        var decided = clients[1].Context.Ticks;
        LockstepClient.Run(room, [clients[1]], steps: 100);
        Assert.True(clients[1].Context.Ticks > decided + 80, $"{clients[1].Context.Ticks - decided} ticks");
    }

    private static void Go(Way way, FakeRoom room, LockstepClient leaver, LockstepClient[] left)
    {
        switch (way)
        {
            case Way.SendsExitNotice:
                leaver.Manager.SendExitNotice(disableCallback: false);
                break;
            case Way.EndsItsSync:
                leaver.Manager.EndSync();
                break;
            case Way.Pauses:
                leaver.Manager.PauseSync();
                break;
            case Way.SendsEndEvent:
                room.Send(2, SyncEvents.CONTROL_CODE, [SyncEvents.CONTROL_EVENT_END]);
                break;
            case Way.DropsOutOfTheRoom:
                LockstepClient.Run(room, left, steps: 10);
                room.Players = [.. room.Players.Where(player => player.Id != 2)];
                break;
            case Way.RunsTooSlowly:
                // Runs single steps, each just before the timeout.
                for (var i = 0; i < 12; i++)
                {
                    LockstepClient.Run(room, [leaver], steps: 1);
                    LockstepClient.Run(room, left, steps: 140);
                }

                break;
            case Way.SendsNoChecksums:
                room.Loses = (sender, code) => sender == 2 && code == SyncEvents.CHECKSUM_CODE;
                LockstepClient.Run(room, [leaver, .. left], steps: 500);
                break;
        }
    }
}
