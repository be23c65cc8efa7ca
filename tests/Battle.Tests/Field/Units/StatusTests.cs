using System.Reflection;
using Quillmoor.Records;

namespace Quillmoor.Battle.Tests;

public sealed class StatusTests
{
    private readonly TestBattle _battle = new();
    private readonly Battle_StageUnit _unit;

    public StatusTests()
    {
        _unit = Put(_battle.Front, -2);
        _battle.Tick(5);
    }

    /// <summary>Statuses that can't be renewed while they run.</summary>
    public static TheoryData<string, Action<Battle_StageUnit, float>, Func<Battle_StageUnit, float>> Statuses =>
        new()
        {
            { "freeze", (unit, time) => unit.SetFreezeTime(time, 0.5f), unit => unit.m_FreezeTime },
            { "lightning", (unit, time) => unit.SetLightningTime(time), unit => unit.m_LightningTime },
            { "wind blade", (unit, time) => unit.SetKamaitachiTime(time, 1, 1, null), unit => unit.m_KamaitachiTime },
            { "poison", (unit, time) => unit.SetPoisonTime(time, 1, 1, null), unit => unit.m_PoisonTime },
            { "damage", (unit, time) => unit.SetContinuationDamageTime(time, 1, 1, null), unit => unit.m_ContinuationDamageTime },
            { "heal", (unit, time) => unit.SetHealTime(time, 1, 1), unit => unit.m_HealTime },
            { "paralysis", (unit, time) => unit.SetParalysisTime(time), unit => unit.m_ParalysisTime },
            { "stun", (unit, time) => unit.SetStunTime(time), unit => unit.m_StunTime },
            { "sleep", (unit, time) => unit.SetSleepTime(time), unit => unit.m_SleepTime },
            { "confusion", (unit, time) => unit.SetConfusionTime(time), unit => unit.m_ConfusionTime },
            { "weakness", (unit, time) => unit.SetAttackPowerDownTime(time, 0.5f), unit => unit.m_AttackPowerDownTime },
            { "speed up", (unit, time) => unit.SetSpeedUpTime(time, 2), unit => unit.m_SpeedUpTime },
            { "speed down", (unit, time) => unit.SetSpeedDownTime(time, 0.5f), unit => unit.m_SpeedDownTime },
            { "attack speed up", (unit, time) => unit.SetAttackSpeedUpTime(time, 0.5f), unit => unit.m_AttackSpeedUpTime },
            { "attack speed down", (unit, time) => unit.SetAttackSpeedDownTime(time, 2), unit => unit.m_AttackSpeedDownTime },
            { "defence", (unit, time) => unit.SetDefenceUpTime(time, 0.5f), unit => unit.m_DefenceUpTime },
            { "reflection", (unit, time) => unit.SetReflectionTime(time), unit => unit.m_ReflectionTime },
            { "avoidance", (unit, time) => unit.SetAvoidanceTime(time), unit => unit.m_AvoidanceTime },
            { "substitution", (unit, time) => unit.SetSubstitutionTime(time), unit => unit.m_SubstitutionTime },
            { "provocation", (unit, time) => unit.SetProvocationTime(time), unit => unit.m_ProvocationTime },
            { "add damage", (unit, time) => unit.SetAddDamageTime(time), unit => unit.m_AddDamageTime }
        };

    public static TheoryData<string> ShownStatuses => new(
        typeof(Battle_StageUnit).GetFields(BindingFlags.Instance | BindingFlags.NonPublic)
            .Where(member => member.FieldType == typeof(TimedEffect)).Select(member => member.Name));

    [Theory]
    [MemberData(nameof(Statuses))]
    public void A_running_status_isnt_prolonged_and_ends(
        string name, Action<Battle_StageUnit, float> set, Func<Battle_StageUnit, float> timeOf)
    {
        set(_unit, 0.3f);
        set(_unit, 9);
        Assert.True(timeOf(_unit) == 0.3f, name);

        _battle.Tick(11);
        Assert.True(timeOf(_unit) <= 0, name);
    }

    [Theory]
    [MemberData(nameof(Statuses))]
    public void Stone_ends_and_blocks_other_statuses(
        string name, Action<Battle_StageUnit, float> set, Func<Battle_StageUnit, float> timeOf)
    {
        set(_unit, 5);
        _unit.SetStoneTime(1);
        Assert.True(timeOf(_unit) == 0 == name is not ("add damage" or "wind blade"), name);

        var other = Put(_battle.Front, -3);
        other.m_StoneTime = 1;
        set(other, 5);
        Assert.True(timeOf(other) == 0 == name is not "lightning", name);
    }

    [Theory]
    [MemberData(nameof(ShownStatuses))]
    public void A_status_effect_ends_with_its_status_or_unit(string name)
    {
        var other = Put(_battle.Front, -3);
        var (brief, lasting) = (new TimedEffect(), new TimedEffect());
        brief.Start(_unit, 0.1f, 0, SkillType.EF_STATE_SLEEP);
        lasting.Start(other, 9, 0, SkillType.EF_STATE_SLEEP);
        var status = typeof(Battle_StageUnit).GetField(name, BindingFlags.Instance | BindingFlags.NonPublic)!;
        status.SetValue(_unit, brief);
        status.SetValue(other, lasting);

        _battle.Tick(6);
        Assert.False(brief.Aura.IsAlive());
        Assert.True(lasting.Aura.IsAlive());

        _battle.Context.World.SyncedDestroy(other);
        _battle.Tick(5);
        Assert.False(lasting.Aura.IsAlive());
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Poison_and_a_cutting_wind_hit_at_once_and_then_every_31_ticks(bool isPoison)
    {
        if (isPoison)
        {
            _unit.SetPoisonTime(5, 1, 3, null);
        }
        else
        {
            _unit.SetKamaitachiTime(5, 1, 3, null);
        }

        Assert.Equal([1, 32, 63, 94, 125], TicksOfChange(152));
        Assert.Equal(0, _unit.m_PoisonTime + _unit.m_KamaitachiTime);
        Assert.Equal(15, _unit.m_HpMax - _unit.m_HpNow);
    }

    [Fact]
    public void A_cutting_wind_can_be_ended()
    {
        _unit.SetKamaitachiTime(5, 1, 3, null);
        _unit.KamaitachiClear();

        Assert.Empty(TicksOfChange(40));
    }

    [Fact]
    public void Healing_begins_after_its_interval()
    {
        _unit.m_HpNow = 100;
        _unit.SetHealTime(5, 2, 10);

        Assert.Equal([61, 122], TicksOfChange(160));
        Assert.Equal(120, _unit.m_HpNow);
    }

    [Theory]
    [InlineData(ResistanceAttr.PARALYSIS)]
    [InlineData(ResistanceAttr.CONFUSION)]
    [InlineData(ResistanceAttr.SPEEDDOWN)]
    [InlineData(ResistanceAttr.POISON)]
    [InlineData(ResistanceAttr.SLEEP)]
    public void Resistance_blocks_its_own_statuses(ResistanceAttr attr)
    {
        _unit.m_CurrentUnitParam.m_ResistanceAttr = attr;
        _unit.SetParalysisTime(1);
        _unit.SetStunTime(1);
        _unit.SetConfusionTime(1);
        _unit.SetSpeedDownTime(1, 0.5f);
        _unit.SetPoisonTime(1, 1, 1, null);
        _unit.SetSleepTime(1);

        Assert.Equal(attr == ResistanceAttr.PARALYSIS, _unit.m_ParalysisTime == 0 && _unit.m_StunTime == 0);
        Assert.Equal(attr == ResistanceAttr.CONFUSION, _unit.m_ConfusionTime == 0);
        Assert.Equal(attr == ResistanceAttr.SPEEDDOWN, _unit.m_SpeedDownTime == 0);
        Assert.Equal(attr == ResistanceAttr.POISON, _unit.m_PoisonTime == 0);
        Assert.Equal(attr == ResistanceAttr.SLEEP, _unit.m_SleepTime == 0);
    }

    [Fact]
    public void Only_a_hit_that_wakes_ends_sleep()
    {
        _unit.SetSleepTime(9);
        _unit.SetDamage(1, HitFlags.Flush, null, 0);
        _battle.CarryOut(2);
        Assert.True(_unit.m_SleepTime > 0);

        _unit.SetDamage(1, HitFlags.Ordinary, null, 0);
        _battle.CarryOut(2);
        Assert.Equal(0, _unit.m_SleepTime);
    }

    [Fact]
    public void An_aura_lasts_one_tick_per_request()
    {
        var usual = _unit.GetAttackWaitTime();
        _unit.SetContinuationAttackSpeedUp(0.5f);
        _unit.SetContinuationAttackPowerUp(1.5f);
        Assert.Equal(usual, _unit.GetAttackWaitTime());

        _battle.Tick();
        Assert.Equal(usual * 0.5f, _unit.GetAttackWaitTime());
        Assert.Equal(1.5f, _unit.AttackPowerUpFactor);

        _battle.Tick();
        Assert.Equal(usual, _unit.GetAttackWaitTime());
        Assert.Equal(1, _unit.AttackPowerUpFactor);
    }

    [Fact]
    public void Aura_damage_comes_at_once_and_after_each_interval()
    {
        var changes = new List<int>();
        var before = _unit.m_HpNow;
        for (var tick = -InputDelay.Ticks; tick < 40; tick++)
        {
            _unit.SetContinuationDamage(1, 5, null);
            _battle.Tick();
            if (_unit.m_HpNow != before)
            {
                changes.Add(tick);
                before = _unit.m_HpNow;
            }
        }

        Assert.Equal([1, 32], changes);
    }

    [Fact]
    public void A_guard_is_protected_while_provoking_opponents()
    {
        var opponent = Put(_battle.Back, 2);
        opponent.m_TargetUnit = _unit;
        opponent.SetProvocationTime(0.3f);
        _unit.SetGuardDefenceUpTime(9, 0.5f, effectFlag: true);

        _battle.Tick(5);
        Assert.True(_unit.m_GuardDefenceTime > 0 && _unit.m_GuardAura);

        _battle.Tick(10);
        Assert.Equal(0, _unit.m_GuardDefenceTime);
        Assert.False(_unit.m_GuardAura);
        Assert.Null(opponent.m_TargetUnit);
    }

    [Fact]
    public void Units_drop_a_target_whose_confusion_ends()
    {
        var friend = Put(_battle.Front, -3);
        var opponent = Put(_battle.Back, 3);
        _unit.SetConfusionTime(0.1f);
        friend.m_StoneTime = opponent.m_StoneTime = 9;
        friend.m_TargetUnit = opponent.m_TargetUnit = _unit;
        Assert.Contains(_unit, _battle.Context.BackTeam.GetBattleUnitListPlusConfusion().ToArray());

        _battle.Tick(5);

        Assert.Null(friend.m_TargetUnit);
        Assert.Null(opponent.m_TargetUnit);
        Assert.DoesNotContain(_unit, _battle.Context.BackTeam.GetBattleUnitListPlusConfusion().ToArray());
    }

    private static Battle_StageUnit Put(Battle_Player player, float y) =>
        TestBattle.Put(player, new Vec2(0, y), row => (row.m_MoveSpeed, row.m_AttackSearchRange, row.m_AttackRange) = (0, 0, 0));

    /// <summary>The ticks from now on in which commands about hit points were sent.</summary>
    private List<int> TicksOfChange(int ticks)
    {
        var changes = new List<int>();
        for (var tick = -InputDelay.Ticks; tick <= ticks; tick++)
        {
            var before = _unit.m_HpNow;
            _battle.Tick();
            if (_unit.m_HpNow != before)
            {
                changes.Add(tick);
            }
        }

        return changes;
    }
}
