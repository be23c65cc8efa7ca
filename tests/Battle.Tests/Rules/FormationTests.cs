using Quillmoor.Records;

namespace Quillmoor.Battle.Tests;

/// <summary>The formation of a card's units, and when they appear.</summary>
public sealed class FormationTests
{
    /// <summary>The acorn that <see cref="Card"/> adds to its own unit.</summary>
    private const int SubUnitID = 10000023;

    private readonly TestBattle _battle = new();

    public static TheoryData<int, float[], int> Grids => new()
    {
        { 0, [0, 0], 0 },
        { 1, [0, 0], 0 },
        { 2, [0, 0.1f, 0, -0.2f], 1 },
        { 3, [-0.1f, 0.1f, 0, -0.1f, 0.1f, -0.3f], 1 },
        { 4, [0, 0.1f, -0.1f, -0.1f, 0, -0.3f, 0.1f, -0.5f], 2 },
        { 5, [-0.1f, 0.1f, 0.1f, 0.1f, 0, -0.2f, -0.1f, -0.5f, 0.1f, -0.5f], 2 }
    };

    [Theory]
    [MemberData(nameof(Grids))]
    public void Sub_units_stand_in_rows_around_their_leader_on_both_sides(int count, float[] places, int master)
    {
        var front = _battle.Front.GetPutPositionInfo(Card(count)).m_Pos;
        var back = _battle.Back.GetPutPositionInfo(Card(count)).m_Pos;

        Assert.Equal(places, front.SelectMany(unit => new[] { Round(unit.m_Pos.X), Round(unit.m_Pos.Y) }));
        Assert.Equal(front.Select(unit => unit with { m_Pos = -unit.m_Pos }), back);
        Assert.Equal(Enumerable.Range(0, places.Length / 2).Select(i => i == master ? 900001 : SubUnitID), front.Select(unit => unit.m_UnitID));
    }

    [Fact]
    public void A_card_places_one_unit_per_tick()
    {
        var card = Card(3);
        _battle.Front.m_EntryUnitList.Add(card);
        _battle.Tick();
        var before = _battle.Front.m_BattleUnitList.Count;
        _battle.Front.SyncAddStageUnit(new AddUnitData(card, new Vec2(1, -2)) { _hp_per = 0.5f }, slot: 0);
        _battle.Tick(InputDelay.Ticks);

        for (var units = 1; units <= 3; units++)
        {
            _battle.Tick();
            Assert.Equal(before + units, _battle.Front.m_BattleUnitList.Count);
        }

        _battle.Tick();
        Assert.Equal([SubUnitID, 900001, SubUnitID], _battle.Front.m_BattleUnitList.Skip(before).Select(unit => unit.m_UnitInfo.ID));
        Assert.All(_battle.Front.m_BattleUnitList.Skip(before), unit => Assert.Equal(0.5f, unit.GetHPPer(), 0.01f));
    }

    [Fact]
    public void A_card_the_player_doesnt_have_places_no_unit()
    {
        _battle.Front.SyncAddStageUnit(new AddUnitData(Card(1), Vec2.Zero), slot: 0);

        _battle.CarryOut(2);

        Assert.Single(_battle.Front.m_BattleUnitList);
    }

    private static float Round(float value) => MathF.Round(value, 4);

    private static UNIT_INFO Card(int count) =>
        TestBattle.Card(row => (row.m_PutCount, row.m_SubUnitID, row.m_CollisionSize) = (count, SubUnitID, 1));
}
