using System.Text;
using Quillmoor.Records;

namespace Quillmoor.Battle.Tests;

/// <summary>Whole battles in lockstep, each player on auto battle at a client of their own.</summary>
public sealed class LockstepTests
{
    private const int LongestBattle = 15_000;

    [Theory]
    [InlineData(0, 0)]
    [InlineData(4, 0)]
    [InlineData(2, 7)]
    [InlineData(12, 9)]
    public void Both_clients_see_the_same_battle_at_any_latency(int delay, int jitter)
    {
        var room = new FakeRoom(clients: 2, delay, jitter);
        var clients = LockstepClient.JoinBoth(room, seed: delay + 1);
        var comparisons = 0;
        for (var step = 0; step < LongestBattle && !clients.All(client => client.Context.EndOfTheMatch); step++)
        {
            room.Step();
            clients[0].Manager.FixedUpdate();

            // The other client has a low frame rate, so its steps come in pairs.
            if (step % 2 == 0)
            {
                clients[1].Manager.FixedUpdate();
                clients[1].Manager.FixedUpdate();
            }

            if (clients[0].Context.Ticks == clients[1].Context.Ticks)
            {
                comparisons++;
                Assert.Equal("", BattleDifference.Find(clients[0].Context, clients[1].Context) ?? "");
            }
        }

        Assert.True(clients.All(client => client.Context.EndOfTheMatch && !client.Manager.IsOpponentTimeOut()));
        Assert.True(comparisons > 500, $"{comparisons} comparisons");
    }

    [Theory]
    [InlineData(0.5f, 180, 79)]
    [InlineData(1, 100, 89)]
    [InlineData(1.5f, 50, 89)]
    [InlineData(2, 50, 89)]
    [InlineData(4, 25, 89)]
    public void A_solo_battle_is_the_same_at_any_speed(float speed, int steps, int ticks)
    {
        var client = LockstepClient.Alone(seed: 5);
        client.Manager.SetGameSpeed(speed);
        for (var step = 0; step < steps; step++)
        {
            client.Manager.FixedUpdate();
        }

        Assert.Equal(ticks, client.Context.Ticks);
        var usual = LockstepClient.Alone(seed: 5);
        while (usual.Context.Ticks < 1000)
        {
            usual.Manager.FixedUpdate();
        }

        Assert.Equal("", usual.FindDifference(client));
        Assert.All(usual.Context.Players, player => Assert.True(player.m_BattleInfoPlayer.m_Unit.Count > 3));
    }

    [Fact]
    public void Scene_event_codes_stay_below_the_lockstep_codes() =>
        Assert.All(Enum.GetValues<SceneEvent>(), what => Assert.True((byte)what <= SyncEvents.LAST_SCENE_CODE));

    [Fact]
    public void A_player_left_alone_fights_the_computer_after_twelve_seconds()
    {
        var room = new FakeRoom(clients: 2);
        var clients = LockstepClient.JoinBoth(room, seed: 3);
        var (context, manager) = (clients[0].Context, clients[0].Manager);
        var missedSteps = 0;
        var calls = new List<string>();
        manager.SetInfoCallback(() => calls.Add($"late {missedSteps}"));
        manager.SetInfoDisconnectCallback(() => calls.Add($"gone {missedSteps}"));
        LockstepClient.Run(room, clients, steps: 600);

        room.Loses = (sender, _) => sender == 2;
        var lastTick = context.Ticks + 10;
        while (!calls.Exists(call => call.StartsWith("gone", StringComparison.Ordinal)))
        {
            room.Step();
            missedSteps += context.Ticks == lastTick ? 1 : 0;
            manager.FixedUpdate();
        }

        Assert.Equal(["late 31", "late 61", "late 91", "late 122"], calls[..4]);
        Assert.Equal(["late 364", "gone 364"], calls[^2..]);
        Assert.Equal(lastTick, context.Ticks);
        var opponentsUnits = context.Players[1].m_BattleInfoPlayer.m_Unit.Count;
        for (var step = 0; step < LongestBattle && !context.EndOfTheMatch; step++)
        {
            manager.FixedUpdate();
        }

        Assert.True(context.EndOfTheMatch);
        Assert.True(context.Players[1].m_BattleInfoPlayer.m_Unit.Count > opponentsUnits);
    }

    [Fact]
    public void A_battle_starts_without_a_player_who_never_comes()
    {
        var room = new FakeRoom(clients: 2) { Loses = (sender, _) => sender == 2 };
        var client = LockstepClient.JoinBoth(room, seed: 1)[0];
        var (context, manager) = (client.Context, client.Manager);
        var isGone = false;
        manager.SetInfoDisconnectCallback(() => isGone = true);

        for (var step = 0; step < 412; step++)
        {
            room.Step();
            manager.FixedUpdate();
        }

        Assert.True(isGone);
        Assert.Equal(eGameMode.CPU, context.Players[1].m_PlayerType);
        Assert.InRange(context.Ticks, 30, 60);
    }

    [Fact]
    public void The_first_client_to_finish_doesnt_stop_the_other()
    {
        var room = new FakeRoom(clients: 2, delay: 3);
        var clients = LockstepClient.JoinBoth(room, seed: 1);
        var isGone = false;
        clients[1].Manager.SetInfoDisconnectCallback(() => isGone = true);
        LockstepClient.Run(room, clients, steps: 300);
        Array.ForEach(clients, client => client.Context.SetResultWinner(eFieldSide.FRONT));

        clients[0].Manager.SendExitNotice(disableCallback: true);
        LockstepClient.Run(room, clients, steps: 30);
        clients[0].Manager.EndSync();
        LockstepClient.Run(room, clients, steps: 300);

        Assert.Equal(SyncState.ENDED, clients[0].Manager.State);
        Assert.Equal(SyncState.RUNNING, clients[1].Manager.State);
        Assert.Equal(630 - 14, clients[1].Context.Ticks);
        Assert.False(isGone);
    }

    [Fact]
    public void A_solo_battle_can_be_paused_and_stepped()
    {
        var client = LockstepClient.Alone(seed: 1);
        Run(100);
        client.Manager.PauseSync();
        Run(50);
        Assert.Equal(89, client.Context.Ticks);

        client.Manager.PauseStep();
        Run(50);
        Assert.Equal(90, client.Context.Ticks);

        client.Manager.RunSync();
        Run(50);
        Assert.Equal(140, client.Context.Ticks);

        void Run(int steps)
        {
            for (var step = 0; step < steps; step++)
            {
                client.Manager.FixedUpdate();
            }
        }
    }

    [Fact]
    public void A_delayed_client_catches_up()
    {
        var room = new FakeRoom(clients: 2);
        var clients = LockstepClient.JoinBoth(room, seed: 1);
        LockstepClient.Run(room, clients, steps: 100);
        LockstepClient.Run(room, clients[..1], steps: 60);
        Assert.True(clients[0].Manager.IsUnstable());

        LockstepClient.Run(room, clients, steps: 30);

        Assert.InRange(clients[0].Context.Ticks - clients[1].Context.Ticks, -3, 3);
        Assert.All(clients, client => Assert.False(client.Manager.IsUnstable()));
    }

    [Fact]
    public void Heartbeats_contain_the_tick_and_checksums_of_32_digits()
    {
        var room = new FakeRoom(clients: 2);
        LockstepClient.Run(room, LockstepClient.JoinBoth(room, seed: 1), steps: 150);

        var (sender, _, content) = room.Sent.First(message => message.Code == SyncEvents.CHECKSUM_CODE);

        Assert.Equal([(byte)sender, 100, 0, 0, 0], content[..5]);
        Assert.Matches("^[0-9A-F]{32}$", Encoding.ASCII.GetString(content[5..]));
    }

    [Fact]
    public void A_player_without_checksums_is_voted_out()
    {
        var room = new FakeRoom(clients: 2) { Loses = (sender, code) => sender == 2 && code == SyncEvents.CHECKSUM_CODE };
        var clients = LockstepClient.JoinBoth(room, seed: 1);
        var watcher = new Follower();
        clients[0].Manager.RegisterISimpleSyncBehaviour(watcher);

        LockstepClient.Run(room, clients, steps: 300);
        Assert.Empty(watcher.Lost);
        LockstepClient.Run(room, clients, steps: 100);

        Assert.Equal([2], watcher.Lost);
        Assert.True(clients[0].Context.Ticks > 380);
    }

    [Fact]
    public void The_computer_replaces_one_of_four_who_is_voted_out()
    {
        var room = new FakeRoom(clients: 4, delay: 3, jitter: 4)
        {
            Loses = (sender, code) => sender == 3 && code == SyncEvents.CHECKSUM_CODE
        };
        var clients = LockstepClient.JoinFour(room, seed: 1);
        LockstepClient.Run(room, clients, steps: 450);
        var units = clients[0].Context.Players[2].m_BattleInfoPlayer.m_Unit.Count;

        LockstepClient[] left = [clients[0], clients[1], clients[3]];
        LockstepClient.Run(room, clients, steps: 100);
        LockstepClient.Run(room, left, steps: 1500);

        Assert.All(left, client => Assert.False(client.Manager.IsOpponentTimeOut()));
        Assert.InRange(left[0].Context.Ticks, 1950, 2050);
        Assert.Equal("", left[0].FindDifference(left[1]));
        Assert.Equal("", left[0].FindDifference(left[2]));
        var lost = left[0].Context.Players[2];
        Assert.True(lost.m_BattleInfoPlayer.m_Unit.Count > units);
        Assert.Contains(lost.m_BattleInfoPlayer.m_Unit, unit => unit.m_DeadTime > 0);
    }

    /// <summary>The other clients ran the tick once, and this one must not get ahead of them.</summary>
    [Fact]
    public void A_failed_tick_is_not_run_again()
    {
        var show = new FailingShow();
        var battle = new TestBattle(show: show);
        var manager = new SimpleSyncManager(battle.Context);
        manager.SyncStart();
        while (battle.Context.Ticks < 5)
        {
            manager.FixedUpdate();
        }

        show.Fails = true;
        battle.Front.SyncAddStageUnit(new AddUnitData(TestBattle.Card(10), new Vec2(0, -2)));
        var faults = 0;
        for (var step = 0; step < 60; step++)
        {
            faults += Record.Exception(manager.FixedUpdate) is null ? 0 : 1;
        }

        Assert.Equal(1, faults);
        Assert.Single(battle.Front.m_BattleUnitList, unit => !unit.IsKing);
    }

    private sealed class FailingShow : IBattleShow
    {
        public bool Fails { get; set; }

        public void UnitAdded(Battle_StageUnit unit)
        {
            if (Fails)
            {
                Fails = false;
                throw new InvalidOperationException("No picture.");
            }
        }
    }

    private sealed class Follower : ISimpleSyncBehaviour
    {
        public List<int> Lost { get; } = [];

        public void OnPlayerDisconnection(int playerId) => Lost.Add(playerId);
    }
}
