using Quillmoor.Records;

namespace Quillmoor.Battle.Tests;

/// <summary>Two players on two clients, each of which only decides for its own player.</summary>
public sealed class TwoClientsTests
{
    private const int TicksPerUnit = 40;

    private readonly InputDelay _delay = new(players: 2);

    [Fact]
    public void Both_see_the_same_fights_and_taps_with_all_units_of_the_game()
    {
        var clients = new[] { CreateClient(0), CreateClient(1) };
        var unitIDs = M_UNIT_PARAM_DICT.Instance.GetDictionary().Values.Where(row => !row.IsKing).Select(row => row.m_UnitID).ToList();
        for (var tick = 0; tick < unitIDs.Count * TicksPerUnit; tick++)
        {
            if (tick % TicksPerUnit == 0)
            {
                Array.ForEach(clients, client => PutOnBothSides(client, unitIDs[tick / TicksPerUnit]));
            }

            for (var no = 0; no < clients.Length; no++)
            {
                clients[no].Players[no].m_BattleUnitList.FindAll(unit => unit.IsExecTap()).ForEach(unit => unit.TapExec());
            }

            Step(clients);
            Assert.Null(BattleDifference.Find(clients[0], clients[1]));
        }

        Assert.True(clients[0].Players.Sum(player => player.m_BattleInfoPlayer.m_Unit.Count(unit => unit.m_DeadTime > 0)) > unitIDs.Count);
        Assert.All(
            clients.SelectMany(client => client.Players),
            player => Assert.Contains(player.m_BattleInfoPlayer.m_Unit, unit => unit.m_TapTime.Count > 0));
    }

    private static BattleContext CreateClient(int localPlayerNo)
    {
        var battle = new TestBattle();
        battle.Context.LocalPlayerNo = localPlayerNo;
        battle.Context.Players.ForEach(player => player.m_PlayerType = eGameMode.HUMAN);
        battle.FrontKing.m_HpNow = battle.FrontKing.m_HpMax = battle.BackKing.m_HpNow = battle.BackKing.m_HpMax = 10000000;
        return battle.Context;
    }

    private static void PutOnBothSides(BattleContext client, int unitID)
    {
        TestBattle.Put(client.Players[0], new Vec2(0.5f, -1), TestBattle.Card(unitID));
        TestBattle.Put(client.Players[1], new Vec2(0.5f, 1), TestBattle.Card(unitID));
    }

    /// <summary>Each client's decisions reach both in the same tick.</summary>
    private void Step(BattleContext[] clients)
    {
        for (var no = 0; no < clients.Length; no++)
        {
            Assert.Empty(clients[no].Players[1 - no].m_SyncPlayer.m_CommandList);
            _delay.Send(clients[no].Players[no]);
        }

        var inputs = _delay.Receive();
        foreach (var client in clients)
        {
            client.Tick(inputs);
        }
    }
}
