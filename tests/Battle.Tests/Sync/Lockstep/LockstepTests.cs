using Quillmoor.Records;

namespace Quillmoor.Battle.Tests;

/// <summary>Whole battles in lockstep. The players leave them to the computer, each at a client of their own.</summary>
public sealed class LockstepTests
{
    private const int LongestBattle = 8000;

    [Theory]
    [InlineData(0, 0)]
    [InlineData(4, 0)]
    [InlineData(2, 7)]
    [InlineData(12, 9)]
    public void Both_clients_see_the_same_battle_whatever_the_way_between_them(int delay, int jitter)
    {
        var room = new FakeRoom(clients: 2, delay, jitter);
        var clients = Join(room, seed: delay + 1);
        var comparisons = 0;
        for (var step = 0; step < LongestBattle && !clients.All(client => client.Context.EndOfTheMatch); step++)
        {
            room.Step();
            clients[0].Manager.FixedUpdate();

            // The other one draws slowly: its steps come in pairs.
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
    public void Without_a_room_any_speed_gives_the_same_battle(float speed, int steps, int ticks)
    {
        var (context, manager) = StartAlone(seed: 5);
        manager.SetGameSpeed(speed);
        for (var step = 0; step < steps; step++)
        {
            manager.FixedUpdate();
        }

        Assert.Equal(ticks, context.Ticks);
        var (usual, usualManager) = StartAlone(seed: 5);
        while (usual.Ticks < 1000)
        {
            usualManager.FixedUpdate();
        }

        manager.SetGameSpeed(speed * 2);
        while (context.Ticks < usual.Ticks)
        {
            manager.FixedUpdate();
        }

        while (usual.Ticks < context.Ticks)
        {
            usualManager.FixedUpdate();
        }

        Assert.Equal("", BattleDifference.Find(usual, context) ?? "");
        Assert.All(context.Players, player => Assert.True(player.m_BattleInfoPlayer.m_Unit.Count > 3));
    }

    [Fact]
    public void Who_is_left_alone_waits_five_seconds_and_plays_on_against_the_computer()
    {
        var room = new FakeRoom(clients: 2);
        var clients = Join(room, seed: 3);
        var (context, manager) = clients[0];
        var missedSteps = 0;
        var calls = new List<string>();
        manager.SetInfoCallback(() => calls.Add($"late {missedSteps}"));
        manager.SetInfoDisconnectCallback(() => calls.Add($"gone {missedSteps}"));
        manager.SetTimeOutCallback(() =>
        {
            calls.Add($"alone {missedSteps}");
            context.Players[1].m_PlayerType = eGameMode.CPU;
        });
        Run(room, clients, steps: 600);

        room.Loses = (sender, _) => sender == 2;
        var lastTick = context.Ticks + 10;
        while (!manager.IsOpponentTimeOut())
        {
            room.Step();
            missedSteps += context.Ticks == lastTick ? 1 : 0;
            manager.FixedUpdate();
        }

        Assert.Equal(["late 31", "late 61", "late 91", "late 122", "late 152", "gone 152", "alone 152"], calls);
        Assert.Equal(lastTick, context.Ticks);
        var inputsSent = room.Sent.Count(message => message.Code == SyncEvents.SEND_CODE);
        var opponentsUnits = context.Players[1].m_BattleInfoPlayer.m_Unit.Count;
        for (var step = 0; step < LongestBattle && !context.EndOfTheMatch; step++)
        {
            manager.FixedUpdate();
        }

        Assert.True(context.EndOfTheMatch);
        Assert.True(context.Players[1].m_BattleInfoPlayer.m_Unit.Count > opponentsUnits);
        Assert.Equal(inputsSent, room.Sent.Count(message => message.Code == SyncEvents.SEND_CODE));
    }

    [Fact]
    public void Who_waits_for_a_player_that_never_comes_begins_alone()
    {
        var room = new FakeRoom(clients: 2) { Loses = (sender, _) => sender == 2 };
        var (context, manager) = Join(room, seed: 1)[0];
        var isGone = false;
        manager.SetInfoDisconnectCallback(() => isGone = true);

        for (var step = 0; step < 200; step++)
        {
            manager.FixedUpdate();
        }

        Assert.True(isGone && manager.IsOpponentTimeOut());
        Assert.InRange(context.Ticks, 30, 60);
    }

    [Fact]
    public void Who_is_through_first_leaves_the_other_to_its_result()
    {
        var room = new FakeRoom(clients: 2, delay: 3);
        var clients = Join(room, seed: 1);
        var isGone = false;
        clients[1].Manager.SetInfoDisconnectCallback(() => isGone = true);
        Run(room, clients, steps: 300);

        clients[0].Manager.SendExitNotice(disableCallback: true);
        Run(room, clients, steps: 30);
        clients[0].Manager.EndSync();
        Run(room, clients, steps: 300);

        Assert.Equal(SyncState.ENDED, clients[0].Manager.State);
        Assert.Equal(SyncState.RUNNING, clients[1].Manager.State);
        Assert.Equal(630 - 14, clients[1].Context.Ticks);
        Assert.False(isGone);
    }

    [Fact]
    public void A_pause_holds_for_everybody_and_one_step_can_be_let_through()
    {
        var room = new FakeRoom(clients: 2);
        var clients = Join(room, seed: 1);
        Run(room, clients, steps: 100);

        clients[1].Manager.TogglePause();
        Run(room, clients, steps: 50);
        var ticks = clients[0].Context.Ticks;
        Assert.All(clients, client => Assert.True(client.Manager.IsPaused()));
        Assert.InRange(ticks, 85, 90);

        clients[0].Manager.PauseStep();
        Run(room, clients, steps: 50);
        Assert.Equal(ticks + 1, clients[0].Context.Ticks);

        clients[0].Manager.TogglePause();
        Run(room, clients, steps: 50);
        Assert.InRange(clients[1].Context.Ticks, ticks + 45, ticks + 51);
        Assert.False(clients[1].Manager.IsOpponentTimeOut());
    }

    [Fact]
    public void Who_was_held_up_catches_up()
    {
        var room = new FakeRoom(clients: 2);
        var clients = Join(room, seed: 1);
        Run(room, clients, steps: 100);
        Run(room, clients[..1], steps: 60);
        Assert.True(clients[0].Manager.IsUnstable());

        Run(room, clients, steps: 30);

        Assert.InRange(clients[0].Context.Ticks - clients[1].Context.Ticks, -3, 3);
        Assert.All(clients, client => Assert.False(client.Manager.IsUnstable()));
    }

    [Fact]
    public void A_player_without_signs_of_life_is_voted_out()
    {
        var room = new FakeRoom(clients: 2) { Loses = (sender, code) => sender == 2 && code == SyncEvents.CHECKSUM_CODE };
        var clients = Join(room, seed: 1);
        var watcher = new Follower();
        clients[0].Manager.RegisterISimpleSyncBehaviour(watcher);

        Run(room, clients, steps: 300);
        Assert.Empty(watcher.Lost);
        Run(room, clients, steps: 100);

        Assert.Equal([2], watcher.Lost);
        Assert.True(clients[0].Manager.IsOpponentTimeOut());
        Assert.True(clients[0].Context.Ticks > 380);
    }

    [Fact]
    public void A_watcher_sees_the_same_battle_and_leaves_unnoticed()
    {
        var room = new FakeRoom(clients: 3, delay: 2);
        var clients = Join(room, seed: 2);
        Array.ForEach(clients, client => client.Manager.UpdateSpectator());
        Run(room, clients, steps: 1000);

        var watcher = clients[2].Context;
        Assert.InRange(watcher.Ticks, 980, 990);
        while (clients[0].Context.Ticks < watcher.Ticks)
        {
            Run(room, clients[..2], steps: 1);
        }

        Assert.Null(BattleDifference.Find(clients[0].Context, watcher));
        Assert.All(watcher.Players, player => Assert.Empty(player.m_SyncPlayer.m_CommandList));

        clients[2].Manager.PauseSync();
        clients[2].Manager.EndSync();
        Run(room, clients, steps: 100);
        Assert.All(clients[..2], client => Assert.InRange(client.Context.Ticks, 1080, 1090));
        Assert.DoesNotContain(room.Sent, message => message.Sender == 3);
    }

    internal static void Run(FakeRoom room, (BattleContext, SimpleSyncManager Manager)[] clients, int steps)
    {
        for (var step = 0; step < steps; step++)
        {
            room.Step();
            Array.ForEach(clients, client => client.Manager.FixedUpdate());
        }
    }

    private static (BattleContext Context, SimpleSyncManager Manager) StartAlone(int seed)
    {
        var context = ComputerBattle.MakeClient(new BattleSettings { Seed = (uint)seed }, 1, RandomDecks.Of(seed), eGameMode.CPU, -1);
        var manager = new SimpleSyncManager(context);
        manager.SyncStart();
        return (context, manager);
    }

    internal static (BattleContext Context, SimpleSyncManager Manager)[] Join(FakeRoom room, int seed)
    {
        var decks = RandomDecks.Of(seed);
        return [.. room.Players.Select((_, no) => Start(no < decks.Length ? no : -1))];

        (BattleContext, SimpleSyncManager) Start(int no)
        {
            var context = ComputerBattle.MakeClient(new BattleSettings { Seed = (uint)seed }, 1, decks, eGameMode.HUMAN, no);
            var manager = new SimpleSyncManager(context, room.Join());
            manager.SyncStart(watchMode: no < 0);
            return (context, manager);
        }
    }

    private sealed class Follower : ISimpleSyncBehaviour
    {
        public List<int> Lost { get; } = [];

        public void OnPlayerDisconnection(int playerId) => Lost.Add(playerId);
    }
}
