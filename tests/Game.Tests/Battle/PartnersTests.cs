using Quillmoor.Battle;
using Quillmoor.Engine;
using Quillmoor.Workbench;

namespace Quillmoor.Game.Tests;

/// <summary>Two against two. The opponents face the player, so the first of them stands on the right.</summary>
public sealed class PartnersTests : OfflineGameTests
{
    private static Scene_Battle Scene => Scene_Battle.Instance;

    private static IEnumerable<string> OpponentsFromLeft =>
        Scene.m_DefTeam.GetOpponentTeam().m_PlayerList.OrderBy(player => Scene.ToView(player.GetKing().m_Pos).X).Select(NameOf);

    [Fact]
    public void Opponents_speak_and_show_their_cards_on_the_side_of_their_king()
    {
        AppManager.GameData.Battle = new ChosenBattle(Plan("auto"));
        _game.Open(nameof(AppManager.eScene.Battle));
        Until(() => Scene.m_State == Scene_Battle.eState.MAIN);
        foreach (var player in Scene.Context.Players)
        {
            Scene.m_Stamps.PushChatStamp(player, 1);
            var balloon = Scene.m_Node_Chat.Part($"StampChat_Player_{player.m_PlayerNo}");
            Assert.Equal(MathF.Sign(Scene.ToView(player.GetKing().m_Pos).X), MathF.Sign(balloon.Position.X));
        }

        PracticeBattle.Record(_game, seconds: 1);
        Until(() => Scene.m_State == Scene_Battle.eState.MAIN);
        var hands = Scene.Node.AllBelow<Battle_PlayerDeck>().Where(hand => !hand.m_IsNear && hand.Node.ActiveInTree);
        Assert.Equal(OpponentsFromLeft, hands.OrderBy(hand => hand.Node.Position.X).Select(hand => NameOf(hand.Player)));
    }

    [Fact]
    public void Spectators_find_the_cards_of_opponents_on_the_side_of_their_king()
    {
        new BattleNextDoor(_game, Plan("hand")).Visit(_game, seconds: 1);
        Until(() => Scene.m_State == Scene_Battle.eState.MAIN);
        var decks = Scene.Node.AllBelow<WatchDeck>().Where(deck => !deck.m_IsNear && deck.Node.Active);
        Assert.Equal(OpponentsFromLeft, decks.OrderBy(deck => deck.Node.Position.X).Select(deck => deck.m_Mark.m_Name.Text));
    }

    [Fact]
    public void Spectators_read_the_name_of_a_boss_above_its_cards()
    {
        new BattleNextDoor(_game, PracticeBattle.Make("chance=2")).Visit(_game, seconds: 1);
        var deck = Assert.Single(Scene.Node.AllBelow<WatchDeck>(), deck => !deck.m_IsNear && deck.Node.Active);
        Assert.Equal("Rubble", deck.m_Mark.m_Name.Text);
    }

    private static BattlePlan Plan(string play) => PracticeBattle.Make($"play={play}", "type=FREE_MULTI", "replay=yes");

    private static string NameOf(Battle_Player player) => Scene.Plan.Seats[player.m_PlayerNo].Name;
}
