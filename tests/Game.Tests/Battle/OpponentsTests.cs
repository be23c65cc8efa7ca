using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game.Tests;

/// <summary>Somebody else comes over the hill, and leaves at the worst moment.</summary>
public sealed class OpponentsTests : OfflineGameTests
{
    [Fact]
    public void Who_is_left_alone_in_a_battle_is_told_and_fights_on_against_the_computer()
    {
        var (opponent, exchange) = Meet();
        Until(() => exchange.Setups[0] is not null);
        exchange.SendSetupUserData(new SetupUserData
        {
            m_ID = 1,
            m_playerInfo = new PLAYER_INFO { m_Name = "Somebody else" },
            m_main_Info_List = exchange.Setups[0].m_main_Info_List,
            m_unit_Info_List = exchange.Setups[0].m_unit_Info_List,
        });
        opponent.OpRaiseEvent((byte)eSetupStep.SETUP_FINISHED, [0]);
        Until(() => Scene_Battle.Instance.IsStepExec);
        var battle = Scene_Battle.Instance;
        Assert.Equal(["Hugo"], battle.Plan.Seats.Skip(1).Select(seat => seat.Name));
        Assert.True(battle.Context.Players[1].IsHuman);

        opponent.OpRaiseEvent(SyncEvents.SYNCED_START_CODE, [2]);
        opponent.Disconnect();
        Until(() => battle.m_State == Scene_Battle.eState.MAIN);
        Assert.False(battle.Context.Players[1].IsHuman);
        Until(() => battle.Node.AllBelow<Event_Battle_Guide>().Any(guide => guide.m_Notice.Text.Contains("has left")));
    }

    [Fact]
    public void Who_loses_the_opponent_before_the_battle_looks_for_another_one()
    {
        var (opponent, _) = Meet();
        opponent.Disconnect();
        Until(() => Scene_Matching.IsInstance && Scene_Matching.Instance.IsStepExec);
        Assert.Null(AppManager.GetConnectManager.Participants);
    }

    /// <summary>Up to the moment at which both are in the battle's scene.</summary>
    private (RelayClient Opponent, BattleExchange Exchange) Meet()
    {
        OpenHome();
        Home.ClickBattleStart((int)eBattleType.ARENA);
        var relay = AppManager.GetConnectManager;
        var opponent = _game.BringOpponent("Hugo", 1);
        Until(() => relay.Participants is not null);
        var exchange = new BattleExchange(opponent, relay.Participants, 2);
        opponent.OpRaiseEvent((byte)eSetupStep.ENTERED_SCENE, [0]);
        Until(() => Scene_Battle.IsInstance);
        return (opponent, exchange);
    }
}
