using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>How statuses expire and end. A new one needs an entry in each of the three lists here.</summary>
public sealed partial class Battle_StageUnit
{
    /// <summary>Whether the unit can take neither damage nor new statuses.</summary>
    public bool IsUntouchable => m_StoneTime > 0 || m_GhostTime > 0;

    /// <summary>Whether a status keeps the unit from walking and attacking.</summary>
    private bool IsHeldUp => m_TapSkillDelayTime > 0 || m_StoneTime > 0 || m_SleepTime > 0 || m_ParalysisTime > 0 || m_StunTime > 0;

    public bool Resists(ResistanceAttr attr) => (m_CurrentUnitParam.m_ResistanceAttr & attr) != 0;

    /// <summary>Updates every status for one tick. Their order is part of the rules.</summary>
    private void UpdateStatuses()
    {
        _freeze.Tick();
        m_LightningTime = CountDown(m_LightningTime);
        PoisonUpdate();
        HealUpdate();
        _paralysis.Tick();
        _stun.Tick();
        _sleep.Tick();
        ConfusionUpdate();
        _attackPowerUp.Tick();
        _attackPowerDown.Tick();
        m_MagicPowerUpTime = CountDown(m_MagicPowerUpTime);
        _reflection.Tick();
        _cost.Tick();
        _defenceUp.Tick();
        SpeedDownUpdate();
        _speedUp.Tick();
        _attackSpeedUp.Tick();
        _attackSpeedDown.Tick();
        PowerUpAuraUpdate();
        m_StoneTime = CountDown(m_StoneTime);
        GhostUpdate();
        DyingAttackPowerUpUpdate();
        UpdateHarm(ref _kamaitachi);
        m_SubstitutionTime = CountDown(m_SubstitutionTime);
        GuardDefenceUpdate();
        ProvocationAuraUpdate();
        UpdateProvocation();
        m_AvoidanceTime = CountDown(m_AvoidanceTime);
        m_ItemAttackDownTime = CountDown(m_ItemAttackDownTime);
        m_ConfusionAttackTime = CountDown(m_ConfusionAttackTime);
        UpdateHarm(ref _continuationDamage);
        m_SpecialTapSkillAttackTime = CountDown(m_SpecialTapSkillAttackTime);
        m_AddDamageTime = CountDown(m_AddDamageTime);
    }

    /// <summary>Stone ends nearly all other statuses.</summary>
    private void EndStatuses()
    {
        _freeze.Clear();
        LightningClear();
        PoisonClear();
        _heal.Clear();
        _continuationDamage.Clear();
        _paralysis.Clear();
        _stun.Clear();
        _sleep.Clear();
        ConfusionClear();
        FlareClear();
        _reflection.Clear();
        _defenceUp.Clear();
        _speedUp.Clear();
        SpeedDownClear();
        _attackPowerUp.Clear();
        _attackPowerDown.Clear();
        _attackSpeedUp.Clear();
        _attackSpeedDown.Clear();
        GuardDefenceClear();
        m_MagicPowerUpTime = m_PowerUpAuraTime = m_SubstitutionTime = m_AvoidanceTime = 0;
        m_ItemAttackDownTime = m_ConfusionAttackTime = m_SpecialTapSkillAttackTime = 0;
        ProvocationClear();
        ProvocationAuraClear();
    }

    /// <summary>A unit's auras are removed together with it.</summary>
    private void EndAuras()
    {
        foreach (var aura in (ReadOnlySpan<Battle_StageSkill?>)
            [
                m_MirrorAura, m_BossAura, m_MissileAura, m_FlareAura, m_RushAura, m_DashAura, m_TapAttackAndNockBackAura, m_HateLine,
                m_StateInvincibleSkill, _stateConfusionSkill, _statePoisonSkill, m_StateContinuationPoisonAura,
                _cost.Aura, _reflection.Aura, _defenceUp.Aura, _dyingAttackPowerUp.Aura, _paralysis.Aura, _stun.Aura, _sleep.Aura,
                _freeze.Aura, _speedUp.Aura, _speedDown.Aura, _attackSpeedUp.Aura, _attackSpeedDown.Aura,
                _attackPowerUp.Aura, _attackPowerDown.Aura,
                m_StateContinuationSpeedUp.m_Aura, m_StateContinuationSpeedDown.m_Aura,
                m_StateContinuationAttackSpeedUp.m_Aura, m_StateContinuationAttackSpeedDown.m_Aura,
                m_StateContinuationAttackPowerUp.m_Aura, m_StateContinuationAttackPowerDown.m_Aura
            ])
        {
            if (aura.IsAlive())
            {
                aura.DelLoopEffect();
            }
        }

        FadeRushAura();
    }

    /// <summary>Counts down by one tick; true in the tick in which the time is up.</summary>
    internal static bool RunsOut(ref float time)
    {
        if (time <= 0)
        {
            return false;
        }

        time -= Measure.FixedDeltaTime;
        return time <= 0;
    }

    /// <summary>A running status can't be started again.</summary>
    private bool Refuses(float runningTime) => IsFalling || IsUntouchable || runningTime > 0;

    /// <summary>Shows a status until <see cref="EndAura"/>.</summary>
    internal void StartAura(ref Battle_StageSkill? aura, SkillType type, float range = AuraRange)
    {
        if (!aura.IsAlive())
        {
            EndAura(ref aura);
            aura = CreateSkill(type, this, null, m_Pos, range, m_CurrentUnitParam.m_AttackThrowSpeed);
        }
    }

    internal static void EndAura(ref Battle_StageSkill? aura)
    {
        aura?.DelLoopEffect();
        aura?.Release();
        aura = null;
    }

    /// <summary>Some auras have three heights, with consecutive types.</summary>
    private SkillType AtStatePos(SkillType highest) =>
        m_CurrentUnitParam.m_StatePosType switch
        {
            StatePosType.BOTTOM => highest + 1,
            StatePosType.BOTTOM_BIG => highest + 2,
            _ => highest
        };
}
