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

    /// <summary>Both sides have as many left when time runs out, and then kings fall.</summary>
    [Theory]
    [InlineData(eFieldSide.FRONT, eFieldSide.FRONT)]
    [InlineData(eFieldSide.NUM, eFieldSide.FRONT, eFieldSide.BACK)]
    public void A_king_who_falls_in_the_last_tick_still_loses(eFieldSide winner, params eFieldSide[] reports)
    {
        var battle = new TestBattle();
        battle.Context.JudgeTimeUp();
        Array.ForEach(reports, battle.Context.SetResultWinner);

        Assert.Equal((winner, false), (battle.Context.m_WinnerPlayerSide, battle.Context.IsTimeUp));
    }
}
