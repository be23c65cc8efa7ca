using Quillmoor.Records;

namespace Quillmoor.Battle.Tests;

/// <summary>Debug commands in a battle between two developers.</summary>
public sealed class DebugCommandTests
{
    private const int Begun = 200;
    private const int Later = 60;

    [Theory]
    [InlineData(eDebugCommand.WIN, eFieldSide.BACK)]
    [InlineData(eDebugCommand.LOSE, eFieldSide.FRONT)]
    public void Both_see_the_same_king_fall(eDebugCommand command, eFieldSide winner)
    {
        var clients = Order(command, true, true);
        Assert.All(clients, client => Assert.Equal((true, winner), (client.Context.EndOfTheMatch, client.Context.m_WinnerPlayerSide)));
        Assert.All(clients, client => Assert.Null(client.Context.Referee.Cheat));
    }

    [Fact]
    public void Both_see_the_same_king_hurt_and_the_same_time_left()
    {
        var untouched = Order(eDebugCommand.FORCE_END, true, true)[0].Context;
        Assert.True(untouched.Players[0].GetKing().GetHPPer() > 0.9f);
        var hurt = Order(eDebugCommand.HURT, true, true);
        Assert.All(hurt, client => Assert.InRange(client.Context.Players[0].GetKing().GetHPPer(), 0.6f, 0.76f));
        var longer = Order(eDebugCommand.ADD_TIME, true, true);
        Assert.All(longer, client => Assert.InRange(client.Context.GetDispTime(), untouched.GetDispTime() + 5, BattleContext.DEF_TIME));
    }

    [Fact]
    public void Partners_lose_their_kings_in_the_same_tick()
    {
        var settings = new BattleSettings { PlayersPerTeam = 2, IsAmongDevelopers = true };
        var battle = ComputerBattle.MakeClient(settings, 1, [.. RandomDecks.Of(1), .. RandomDecks.Of(2)], eGameMode.CPU, localPlayerNo: 0);
        battle.Tick([[new SyncCommand { m_Command = eSyncCommand.DEBUG, m_Data = [(int)eDebugCommand.WIN] }], [], [], []]);
        Assert.Equal([false, false, true, true], battle.Players.Select(player => player.GetKing() is not { m_HpNow: > 0 }));
    }

    /// <summary>A modified client runs its own command, but only locally, and is detected.</summary>
    [Fact]
    public void Ordinary_players_ignore_it()
    {
        var player = Order(eDebugCommand.WIN, false, true)[0].Context;
        Assert.Equal((true, eFieldSide.FRONT), (player.EndOfTheMatch, player.m_WinnerPlayerSide));
        Assert.True(player.Players[0].GetKing().m_HpNow > 0);
    }

    private static LockstepClient[] Order(eDebugCommand command, params bool[] believes)
    {
        var room = new FakeRoom(clients: 2, delay: 2);
        var clients = LockstepClient.JoinBoth(room, seed: 1, believes);
        LockstepClient.Run(room, clients, Begun);
        clients[1].Context.Players[1].SyncDebugCommand(command);
        LockstepClient.Run(room, clients, Later);
        if (believes.All(isAmongDevelopers => isAmongDevelopers))
        {
            Assert.Equal("", clients[0].FindDifference(clients[1]));
        }

        return clients;
    }
}
