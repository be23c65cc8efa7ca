using Quillmoor.Records;
using static Quillmoor.Battle.Battle_StageUnit;

namespace Quillmoor.Battle.Tests;

/// <summary>A unit without hit points only dies, whatever it was ordered to do and whatever depended on it.</summary>
public sealed class FallingTests
{
    private const int LongestHeal = 150;

    private readonly TestBattle _battle = new();

    public static TheoryData<string, Action<Battle_StageUnit>> Disturbances => new()
    {
        { "an order to walk", unit => unit.m_Player.SyncSetTargetPos(unit, new Vec2(2, -3)) },
        { "an order to stand elsewhere", unit => unit.m_Player.SyncSetPosition(unit, new Vec2(2, -3)) },
        { "a tap", unit => unit.m_Player.SyncUnitClick(TapType.TAP_SKILL, unit.m_UniqNo) },
        { "a jump", unit => unit.SetState(eState.JUMP) },
        { "a stun", unit => unit.SetStunTime(5) },
        { "a confusion", unit => unit.SetConfusionTime(5) },
        { "a knock-back", unit => unit.SetNockBack(new Vec2(0, 1), 5) },
        { "the end of a provocation", unit => unit.ProvocationClear() },
        { "a heal", unit => unit.SetHeal(500) }
    };

    [Theory]
    [MemberData(nameof(Disturbances))]
    public void Nothing_interrupts_a_units_death(string what, Action<Battle_StageUnit> disturb)
    {
        var unit = Put(_battle.Front, 0);
        Put(_battle.Back, 0);
        _battle.Tick(20);
        unit.SetDamage(5000, HitFlags.Ordinary, null, 0);
        _battle.CarryOut();
        var (place, blows) = (unit.m_Pos, unit.m_StageUnitAnimI.AttackCount);

        var ticks = 0;
        for (; unit.IsAlive() && ticks < 100; ticks++)
        {
            disturb(unit);
            _battle.Tick();
            Assert.Equal((place, blows), (unit.m_Pos, unit.m_StageUnitAnimI.AttackCount));
        }

        Assert.True(ticks == Battle_StageUnitAnim.DeathAnimTicks + 2 + InputDelay.Ticks, $"With {what} it took {ticks} ticks.");
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_patient_whose_healer_dies_can_die_too(bool isTappedBefore)
    {
        var healer = Put(_battle.Front, -2, row => row.m_UnitID = 3);
        var patient = Put(_battle.Front, 2);
        _battle.Tick(20);
        patient.m_HpNow = 1;
        for (var tick = 0; tick < 3; tick++)
        {
            if (tick == (isTappedBefore ? 0 : 2))
            {
                _battle.Front.SyncUnitClick(TapType.TAP_HEALER2, healer.m_UniqNo);
            }

            if (tick == 1)
            {
                healer.SetDamage(5000, HitFlags.Ordinary, null, 0);
            }

            _battle.Tick();
        }

        _battle.CarryOut();
        patient.SetDamage(50, HitFlags.Ordinary, null, 0);
        _battle.CarryOut(Battle_StageUnitAnim.DeathAnimTicks + InputDelay.Ticks + 5);

        Assert.False(patient.IsAlive());
    }

    /// <summary>A heal takes effect some ticks before its hit points arrive.</summary>
    [Fact]
    public void A_unit_healed_in_time_survives_hits_already_under_way()
    {
        var healer = Put(
            _battle.Front, -2, row => (row.m_UnitID, row.m_TapSkillReactionValue, row.m_TapSkillAttackThrowSpeed) = (3, 300, 10));
        var patient = Put(_battle.Front, 2, row => row.m_HPMaster = 200);
        _battle.Tick(20);
        patient.m_HpNow = 50;
        _battle.Front.SyncUnitClick(TapType.TAP_HEALER2, healer.m_UniqNo);
        _battle.CarryOut();

        for (var tick = 0; patient.m_HealTargetFlg && tick < LongestHeal; tick++)
        {
            patient.SetDamage(tick % InputDelay.Ticks == 0 ? 90 : 0, HitFlags.Ordinary, null, 0);
            _battle.Tick();
        }

        _battle.CarryOut();
        Assert.InRange(patient.m_HpNow, 110, 200);
    }

    [Fact]
    public void Heals_and_attacks_ignore_dying_units()
    {
        var healer = Put(
            _battle.Front, -2,
            row =>
            {
                (row.m_UnitID, row.m_SecondAttackType, row.m_SecondAttackRange) = (3, SecondAttackType.EF_SECOND_ATTACK_HEAL_ONE, 20);
                (row.m_SecondAttackReactionTime, row.m_SecondAttackDamageTiming) = (5, 1);
            });
        var (falling, hurt) = (Put(_battle.Front, 0), Put(_battle.Front, 1));
        _battle.Tick();
        hurt.m_HpNow--;
        falling.SetDamage(5000, HitFlags.Ordinary, null, 0);
        _battle.CarryOut();

        Assert.Equal(hurt, _battle.Front.GetHealTargetUnit(healer, auto: false));
        Assert.True(hurt.m_HealTime > 0);
        TestSkill.Cast(
            _battle.BackKing, falling.m_Pos, null, falling.m_Pos, range: 9, speed: 0,
            row =>
            {
                (row.m_SelectType, row.m_TargetTeam) = (nameof(eUnitSelectType.RANGE_NEAR), nameof(eTeamType.OPPONENT));
                row.m_FinishExecFunc = [TestSkill.Func(SkillExec.Damage)];
            });
        _battle.CarryOut(3);
        Assert.True(hurt.m_HpNow < hurt.m_HpMax - 1);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    public void In_whole_battles_dead_units_never_act_and_protection_ends(int seed)
    {
        var client = LockstepClient.Alone(seed);
        var units = client.Context.Players.Select(player => player.m_BattleUnitList);
        var fallen = new Dictionary<Battle_StageUnit, (Vec2 Place, int Blows)>();
        var protectedSince = new Dictionary<Battle_StageUnit, int>();
        while (!client.Context.EndOfTheMatch)
        {
            client.Manager.FixedUpdate();
            foreach (var unit in units.SelectMany(list => list).Where(unit => !unit.IsSkillUnit))
            {
                if (unit.IsExecTap())
                {
                    unit.TapExec();
                }

                if (unit.m_HpNow <= 0)
                {
                    var now = (unit.m_Pos, unit.m_StageUnitAnimI.AttackCount);
                    Assert.Equal(fallen.TryAdd(unit, now) ? now : fallen[unit], now);
                }

                if (!unit.m_HealTargetFlg)
                {
                    protectedSince.Remove(unit);
                }
                else if (!protectedSince.TryAdd(unit, client.Context.Ticks))
                {
                    Assert.InRange(client.Context.Ticks - protectedSince[unit], 0, LongestHeal);
                }
            }
        }

        Assert.True(fallen.Count > 10);
    }

    private static Battle_StageUnit Put(Battle_Player player, float x, Action<M_UNIT_PARAM> change = null) =>
        TestBattle.Put(player, new Vec2(x, player.GetFieldSide() == eFieldSide.FRONT ? -0.4f : 0.4f), change);
}
