using Quillmoor.Records;

namespace Quillmoor.Battle.Tests;

/// <summary>Who wins if no king has fallen in time.</summary>
public sealed class TimeUpTests
{
    [Theory]
    [InlineData(eBattleType.PRACTICE, 3, 10, eFieldSide.FRONT)]
    [InlineData(eBattleType.PRACTICE, 10, 5, eFieldSide.BACK)]
    [InlineData(eBattleType.PRACTICE, 10, 17, eFieldSide.NUM)]
    [InlineData(eBattleType.STORY, 3, 10, eFieldSide.BACK)]
    public void The_side_with_more_towers_wins_whatever_else_it_has_on_the_field(eBattleType type, int front, int back, eFieldSide winner)
    {
        var battle = new TestBattle(new BattleSettings { BattleType = type });
        while (battle.Context.GetNowDispTime() > 0 || battle.Context.Ticks < 10)
        {
            battle.Tick();
        }

        TestBattle.Put(battle.Front, new Vec2(-2.5f, -4), TestBattle.Card(front));
        TestBattle.Put(battle.Back, new Vec2(2.5f, 4), TestBattle.Card(back));
        battle.Tick(60);

        Assert.Equal((true, winner), (battle.Context.EndOfTheMatch, battle.Context.m_WinnerPlayerSide));
    }

    [Fact]
    public void Healer_and_guard_fall_with_their_king_while_a_boss_fights_on()
    {
        var battle = new TestBattle(new BattleSettings { BattleType = eBattleType.STORY });
        var boss = TestBattle.Put(battle.Back, new Vec2(0, 3), row => row.m_BossUnit = 1);
        TestBattle.Put(battle.Back, new Vec2(-2.5f, 4), TestBattle.Card(3));
        TestBattle.Put(battle.Back, new Vec2(2.5f, 4), TestBattle.Card(5));
        battle.BackKing.Kill();
        battle.Tick(150);

        Assert.Equal([boss], battle.Back.m_BattleUnitList);
        Assert.False(battle.Context.EndOfTheMatch);
    }

    /// <summary>Neither what a falling unit leaves behind, nor a party whose card was just played, nor a diver.</summary>
    [Fact]
    public void Nobody_joins_a_side_that_falls_with_its_king()
    {
        var battle = new TestBattle();
        TestBattle.Put(battle.Back, new Vec2(0, 3), TestBattle.Card(48));
        var diver = TestBattle.Put(battle.Back, new Vec2(-1, 3), TestBattle.Card(25));
        battle.Back.AddEntryUnits([TestBattle.Card(23)]);
        battle.Tick(60);
        battle.BackKing.Kill();
        battle.Tick(15);
        diver.TapSkillRegist();
        while (!battle.Context.EndOfTheMatch)
        {
            battle.Back.SyncAddStageUnit(new AddUnitData(battle.Back.m_EntryUnitList[^1], new Vec2(1, 3)), Battle_Player.NotFromHand);
            battle.Tick();
        }

        battle.Tick(150);
        Assert.Empty(battle.Back.m_BattleUnitList);
    }

    [Fact]
    public void A_boss_who_outlives_its_king_until_then_has_won()
    {
        var battle = new TestBattle(new BattleSettings { BattleType = eBattleType.STORY });
        TestBattle.Put(battle.Back, new Vec2(0, 3), row => row.m_BossUnit = 1);
        battle.BackKing.Kill();
        battle.Tick(60);
        battle.Context.JudgeTimeUp();

        Assert.Equal((false, eFieldSide.BACK), (battle.BackKing.IsAlive(), battle.Context.m_WinnerPlayerSide));
    }

    /// <summary>Falling takes longer than the last second, in which hits no longer count.</summary>
    [Theory]
    [InlineData(1, false)]
    [InlineData(5, true)]
    public void A_leader_who_is_falling_when_time_runs_out_is_lost(int leader, bool isTimeUp)
    {
        var battle = new TestBattle();
        TestBattle.Put(battle.Front, new Vec2(-2.5f, -4), TestBattle.Card(5));
        var guard = TestBattle.Put(battle.Back, new Vec2(2.5f, 4), TestBattle.Card(5));
        while (battle.Context.GetDispTime() > 1.1f)
        {
            battle.Tick();
        }

        (leader == 1 ? battle.BackKing : guard).SetDamage(10000, HitFlags.Ordinary, battle.FrontKing, battle.FrontKing.m_UnitInfo.ID);
        battle.Tick(90);

        Assert.Equal((eFieldSide.FRONT, isTimeUp), (battle.Context.m_WinnerPlayerSide, battle.Context.IsTimeUp));
    }

    [Fact]
    public void Old_Slowcoach_leaves_its_watch_post_behind_also_in_the_last_second()
    {
        var battle = new TestBattle();
        while (battle.Context.GetDispTime() > 1.3f)
        {
            battle.Tick();
        }

        var unit = TestBattle.Put(battle.Front, new Vec2(0, -1), TestBattle.Card(36));
        unit.TapSkillRegist();
        battle.Tick(60);

        Assert.False(unit.IsAlive());
        Assert.Contains(battle.Front.m_BattleUnitList, other => other.m_UnitInfo.ID == unit.m_UnitInfo.ParamCalc.m_TapSkillSubUnitID);
    }

    /// <summary>The kings fall in the order in which they were defeated.</summary>
    [Fact]
    public void Of_two_kings_who_are_falling_when_time_runs_out_the_first_has_lost()
    {
        var battle = new TestBattle();
        foreach (var (king, left) in new[] { (battle.BackKing, 1.5f), (battle.FrontKing, 1.2f) })
        {
            while (battle.Context.GetDispTime() > left)
            {
                battle.Tick();
            }

            king.SetDamage(10000, HitFlags.Ordinary, null, 0);
        }

        battle.Tick(90);

        Assert.Equal(eFieldSide.FRONT, battle.Context.m_WinnerPlayerSide);
    }
}
