using Quillmoor.Records;

namespace Quillmoor.Battle.Tests;

/// <summary>The hand, the cost of cards, and where they can be played.</summary>
public sealed class DeckTests
{
    private readonly TestBattle _battle = new();

    public DeckTests()
    {
        _battle.Front.m_EntryUnitList.AddRange(
            "123ABCDEFGH".Select(letter => TestBattle.Card(row => (row.m_UnitID, row.m_Cost) = (letter, 3))));
        _battle.Front.SetupDeck();
        _battle.Tick();
    }

    [Theory]
    [InlineData('C', "ABFDEGHC")]
    [InlineData('F', "ABCDEGHF")]
    [InlineData('G', "ABCDEFHG")]
    public void A_played_card_goes_to_the_end_and_the_next_one_takes_its_slot(char card, string after)
    {
        _battle.Front.SetStageUnit(_battle.Front.GetEntryUnit(card), new Vec2(0, -2));
        Assert.Equal(2, _battle.Front.m_ActionPower, 0.1f);
        _battle.CarryOut(2);

        Assert.Equal(after, string.Concat(_battle.Front.m_BattleDeck.Select(info => (char)info.ID)));
        Assert.Equal(card, _battle.Front.m_BattleUnitList[^1].m_UnitInfo.ID);
    }

    [Fact]
    public void A_lent_card_and_the_players_own_of_the_same_unit_each_bring_their_own()
    {
        var (lent, own) = (_battle.Front.m_BattleDeck[0], TestBattle.Card(row => (row.m_UnitID, row.m_Cost) = ('A', 1)));
        _battle.Front.m_EntryUnitList[Battle_Player.MainUnits + 1] = own;
        _battle.Front.SetupDeck();
        _battle.Front.SetStageUnit(own, new Vec2(0, -2));
        _battle.Front.SetStageUnit(lent, new Vec2(0, -2));
        _battle.CarryOut(2);

        Assert.Equal([own, lent], _battle.Front.m_BattleUnitList.Skip(1).Select(unit => unit.m_UnitInfo));
    }

    [Fact]
    public void A_card_of_an_unknown_kind_brings_its_unit_all_the_same()
    {
        _battle.Context.LocalPlayerNo = _battle.Front.m_PlayerNo;
        var card = _battle.Front.m_BattleDeck[0];
        card.ParamCalc.m_Feature = FeatureType.NUM;
        _battle.Front.SetStageUnit(card, new Vec2(0, -2));
        _battle.CarryOut(2);

        Assert.Equal(card, _battle.Front.m_BattleUnitList[^1].m_UnitInfo);
    }

    [Fact]
    public void A_card_that_calls_units_without_a_row_fights_alone()
    {
        var card = TestBattle.Card(row =>
        {
            (row.m_SecondAttackType, row.m_SecondAttackTiming) = (SecondAttackType.SECOND_ATTACK_SUBUNIT_HISO, 0.1f);
            row.m_SecondAttackSubUnitCount = 1;
            row.m_SubUnitID = row.m_SecondAttackSubUnitID = row.m_TapSkillSubUnitID = row.m_DeadSkillSubUnitID = 987654;
        });

        _battle.Front.AddEntryUnits([card]);
        var unit = TestBattle.Put(_battle.Front, new Vec2(0, -1), card);
        _battle.Tick(40);

        Assert.Equal([_battle.FrontKing, unit], _battle.Front.m_BattleUnitList);
    }

    [Fact]
    public void A_replay_pays_for_cards_and_moves_them()
    {
        _battle.Front.SetStageUnit(_battle.Front.m_BattleDeck[2], new Vec2(0, -2));
        var replay = new BattleContext(new BattleSettings { ReplayMode = ReplayMode.LOAD_REPLAY });
        var player = replay.AddPlayer(eGameMode.HUMAN);
        player.m_EntryUnitList.AddRange(_battle.Front.m_EntryUnitList);
        player.SetupDeck();

        player.RunCommands(_battle.Front.m_SyncPlayer.m_CommandList);

        Assert.Equal(_battle.Front.m_BattleDeck, player.m_BattleDeck);
        Assert.Equal(2, player.m_ActionPower);
    }

    [Theory]
    [InlineData(0, 2, 0, 1.91f)]
    [InlineData(2, 0, 2, 0)]
    [InlineData(3, 0, 2.56f, 0)]
    [InlineData(0, 0, 0, 0)]
    public void Cards_are_placed_near_the_king(float x, float y, float allowedX, float allowedY)
    {
        var king = _battle.FrontKing.m_Pos;
        var teammate = TestBattle.Put(_battle.Front, new Vec2(0, 4), row => (row.m_UnitID, row.m_KingUnit) = (1, 1)).m_Pos;
        var card = _battle.Front.m_BattleDeck[0];

        var pos = _battle.Front.GetDropPos(card, king + new Vec2(x, y)) - king;

        Assert.Equal((allowedX, allowedY), (MathF.Round(pos.X, 3), MathF.Round(pos.Y, 3)));
        Assert.Equal(teammate, _battle.Front.GetDropPos(card, teammate));
        card.ParamCalc.m_SkillType = SkillType.SPECIAL_HIDING;
        Assert.Equal(new Vec2(2, 3), _battle.Front.GetDropPos(card, new Vec2(2, 3)));
    }

    [Theory]
    [InlineData(1, -3, 1, -3)]
    [InlineData(1, 3, 1, -0.5f)]
    [InlineData(9, -3, 2.8f, -3)]
    [InlineData(0.1f, -4.7f, 0, -4.7f)]
    public void The_king_goes_where_it_is_sent_within_its_own_half(float x, float y, float goalX, float goalY)
    {
        _battle.Front.KingMove(_battle.FrontKing, new Vec2(x, y));
        _battle.CarryOut();

        Assert.True(_battle.FrontKing.m_TargetPos.IsAt(new Vec2(goalX, goalY)), _battle.FrontKing.m_TargetPos.ToString());
    }

    [Fact]
    public void Action_power_comes_back_faster_towards_the_end_and_stops_when_full()
    {
        var start = _battle.Front.m_ActionPower;
        _battle.Tick(10);
        Assert.Equal(start + 10 * 0.033f / 3.8f, _battle.Front.m_ActionPower, 0.001f);

        _battle.Front.m_ActionPower = 9.99f;
        _battle.Front.PushMessage_PlusCost(Vec2.Zero, 1);
        Assert.Equal(10, _battle.Front.m_ActionPower);

        while (_battle.Context.SyncGetTimer() < 120)
        {
            _battle.Tick();
        }

        _battle.Front.m_ActionPower = 0;
        _battle.Tick(10);
        Assert.Equal(20 * 0.033f / 3.8f, _battle.Front.m_ActionPower, 0.001f);
    }
}
