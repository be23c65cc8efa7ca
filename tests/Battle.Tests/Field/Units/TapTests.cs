using Quillmoor.Records;

namespace Quillmoor.Battle.Tests;

/// <summary>When players can tap units, and when the computer does.</summary>
public sealed class TapTests
{
    private readonly TestBattle _battle = new();

    public TapTests()
    {
        _battle.Tick();
    }

    [Fact]
    public void An_ordinary_unit_uses_its_tap_skill_once_in_its_life()
    {
        _battle.Front.m_PlayerType = eGameMode.HUMAN;
        _battle.Context.LocalPlayerNo = 0;
        var unit = Put(_battle.Front, 0, TapSkillType.TAP_SKILL_AVOIDANCE);
        Assert.False(unit.IsExecTap());
        _battle.Tick(10);
        Assert.True(unit.IsExecTap());

        unit.TapExec();
        unit.TapExec();
        Assert.Equal(0, unit.m_AvoidanceTime);
        _battle.CarryOut(15);
        Assert.True(unit.m_AvoidanceTime > 0);
        _battle.Tick(200);

        Assert.False(unit.IsExecTap());
        Assert.Equal((1, 1), (unit.m_TapCount, unit.m_BattleInfoUnit.m_TapTime.Count));
    }

    [Theory]
    [InlineData(0.95f, 4)]
    [InlineData(0.5f, 31)]
    [InlineData(0.05f, 91)]
    public void A_stronger_computer_reacts_faster(float level, int ticks)
    {
        _battle.Front.m_AILevel = level;
        var unit = Put(_battle.Front, 0, TapSkillType.TAP_SKILL_AVOIDANCE);
        _battle.Tick(10);
        Assert.Equal(0, unit.m_TapCount);
        unit.m_HpNow = 1;

        var passed = 0;
        for (; unit.m_TapCount == 0 && passed < 200; passed++)
        {
            _battle.Tick();
        }

        Assert.InRange(passed, ticks, ticks + 2);
    }

    [Theory]
    [InlineData(1, new[] { 0.6f, 0.2f })]
    [InlineData(2, new[] { 0.8f, 0.5f, 0.2f })]
    [InlineData(3, new[] { 0.9f, 0.6f, 0.3f })]
    public void A_boss_taps_at_each_health_threshold(int pattern, float[] limits)
    {
        var boss = Put(_battle.Back, 0, TapSkillType.TAP_SKILL_AVOIDANCE, row => (row.m_BossUnit, row.m_TapSkillTapTiming) = (1, 0));
        boss.m_Boss.TapAI = pattern;
        _battle.Tick(10);
        for (var i = 0; i < limits.Length; i++)
        {
            boss.m_HpNow = boss.m_HpMax * limits[i];
            _battle.Tick(2);
            Assert.Equal(i, boss.m_TapCount);
            boss.m_HpNow--;
            _battle.CarryOut(2);
            Assert.Equal(i + 1, boss.m_TapCount);
        }

        boss.m_HpNow = 1;
        _battle.Tick(50);
        Assert.Equal(limits.Length, boss.m_TapCount);
    }

    [Fact]
    public void A_boss_that_loses_much_at_once_keeps_its_last_tap()
    {
        var boss = Put(_battle.Back, 0, TapSkillType.TAP_SKILL_AVOIDANCE, row => (row.m_BossUnit, row.m_TapSkillTapTiming) = (1, 0));
        boss.m_Boss.TapAI = 2;
        _battle.Tick(10);
        boss.m_HpNow = 400;
        _battle.CarryOut(5);
        Assert.Equal(2, boss.m_TapCount);

        boss.m_HpNow = 100;
        _battle.CarryOut(5);
        Assert.Equal((3, 3), (boss.m_TapCount, boss.m_BattleInfoUnit.m_TapTime.Count));
    }

    [Theory]
    [InlineData(0.5f, 40)]
    [InlineData(0.1f, 80)]
    public void The_healer_of_the_computer_heals_again_after_its_recharge(float level, float seconds)
    {
        _battle.Front.m_AILevel = level;
        var healer = Put(_battle.Front, -1, change: row => (row.m_UnitID, row.m_TapSkillReactionValue) = (3, 300));
        var hurt = Put(_battle.Front, 1, change: row => row.m_HPMaster = 2000);
        _battle.Front.m_HealTargetID.Add(hurt.m_CurrentUnitParam.m_UnitID);
        _battle.Tick(70);
        hurt.m_HpNow = 100;

        _battle.Tick(60);
        Assert.Equal(400, hurt.m_HpNow);
        _battle.Tick((int)(seconds / Measure.FixedDeltaTime) - 65);
        Assert.Equal(400, hurt.m_HpNow);
        _battle.Tick(70);
        Assert.Equal(700, hurt.m_HpNow);
        Assert.Equal(2, healer.m_BattleInfoUnit.m_TapTime.Count);
    }

    [Fact]
    public void A_guard_provokes_intruders_and_then_has_to_recharge()
    {
        _battle.Front.m_PlayerType = eGameMode.HUMAN;
        _battle.Context.LocalPlayerNo = 0;
        var guard = Put(_battle.Front, 0, change: row => row.m_UnitID = 5);
        _battle.Tick(70);
        TestBattle.Put(_battle.Back, new Vec2(1, -1)).Kill();
        guard.TapExec();
        Assert.Equal((false, 0), (guard.HasUseForTap(), guard.m_GuardExecTime));

        var intruder = TestBattle.Put(_battle.Back, new Vec2(0, -1), row => row.m_MoveWaitTime = 60);
        var other = Put(_battle.Back, 1);
        guard.TapExec();
        _battle.CarryOut(2);

        Assert.Equal((guard, true, false), (intruder.m_TargetUnit, intruder.IsProvocation, other.IsProvocation));
        Assert.True(guard.m_GuardDefenceTime > 0);
        Assert.False(guard.IsExecTap());

        intruder.Kill();
        _battle.Tick(100);
        Assert.Equal((0, false), (guard.m_GuardDefenceTime, guard.IsExecTap()));
    }

    [Fact]
    public void A_healer_picks_whoever_lost_most_and_needs_no_recharge_when_nobody_is_hurt()
    {
        var healer = Put(_battle.Front, -1, change: row => row.m_UnitID = 3);
        Battle_StageUnit[] patients = [Put(_battle.Front, 0), Put(_battle.Front, 1), Put(_battle.Front, 2)];
        _battle.Front.m_PlayerType = eGameMode.HUMAN;
        _battle.Context.LocalPlayerNo = 0;
        _battle.Tick(70);
        Assert.True(healer.IsExecTap());
        healer.TapExec();
        Assert.False(healer.IsExecTap());
        _battle.Tick(35);
        Assert.True(healer.IsExecTap());

        foreach (var (i, lost) in new[] { 100, 300, 200 }.Index())
        {
            patients[i].m_HpNow -= lost;
        }

        Assert.Equal(patients[1], _battle.Front.GetHealTargetUnit(healer, auto: false));
    }

    private static Battle_StageUnit Put(
        Battle_Player player, float x, TapSkillType tap = TapSkillType.TAP_SKILL_NONE, Action<M_UNIT_PARAM> change = null) =>
        TestBattle.Put(
            player,
            new Vec2(x, player.GetFieldSide() == eFieldSide.FRONT ? -3 : 3),
            row =>
            {
                (row.m_MoveSpeed, row.m_HPMaster, row.m_TapSkillType, row.m_AttackSearchRange) = (0, 1000, tap, 0);
                change?.Invoke(row);
            });
}
