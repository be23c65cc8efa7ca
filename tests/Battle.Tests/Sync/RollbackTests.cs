namespace Quillmoor.Battle.Tests;

public sealed class RollbackTests
{
    [Fact]
    public void A_restored_battle_continues_exactly_as_before()
    {
        var (battle, other) = (Begin(), Begin());
        var clone = new WorldClone();
        Tick(battle, 900);
        clone.Clone(battle);
        Tick(battle, 700);
        clone.Restore();
        Tick(other, 900);
        Assert.Null(BattleDifference.Find(battle, other));

        Tick(battle, 700);
        Tick(other, 700);
        Assert.Null(BattleDifference.Find(battle, other));
    }

    [Theory]
    [InlineData(1, 3)]
    [InlineData(2, 8)]
    public void Late_commands_take_effect_in_their_own_tick(int seed, int delay)
    {
        const int end = 1000;
        var room = new FakeRoom(clients: 2, delay);
        var settings = new BattleSettings { Seed = (uint)seed };
        BattleContext[] contexts = [.. Enumerable.Range(0, 2).Select(
            no => ComputerBattle.MakeClient(settings, 1, RandomDecks.Of(seed), eGameMode.HUMAN, no))];
        var clients = Array.ConvertAll(contexts, context => new RollbackLockstep(context, room.Join(), window: 12));
        for (var step = 0; step < end + 200; step++)
        {
            room.Step();
            foreach (var client in clients)
            {
                if (client.Ticks < end)
                {
                    client.Step();
                }
            }
        }

        Array.ForEach(clients, client => client.Correct());
        Assert.All(clients, client => Assert.Equal(end, client.Ticks));
        Assert.All(clients, client => Assert.InRange(client.Repeated, delay, end * 2));
        Assert.Null(BattleDifference.Find(contexts[0], contexts[1]));
    }

    private static BattleContext Begin() => ComputerBattle.MakeClient(new BattleSettings(), 1, RandomDecks.Of(3), eGameMode.CPU, -1);

    /// <summary>Decisions of one tick run in the next, so that no commands are on their way outside the battle.</summary>
    private static void Tick(BattleContext battle, int count)
    {
        for (var i = 0; i < count; i++)
        {
            var inputs = battle.Players.ConvertAll(player => player.m_SyncPlayer.m_CommandList.ToList());
            battle.Players.ForEach(player => player.m_SyncPlayer.m_CommandList.Clear());
            battle.Tick(inputs);
        }
    }
}
