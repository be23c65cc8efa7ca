using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>How statuses expire and end. A new one needs an entry in each of the three lists here.</summary>
public sealed partial class Battle_StageUnit
{
    /// <summary>Whether the unit can take neither damage nor new statuses.</summary>
    public bool IsUntouchable => m_StoneTime > 0 || m_GhostTime > 0;

    /// <summary>Whether a status keeps the unit from walking and attacking.</summary>
    public bool IsHeldUp => m_StoneTime > 0 || m_SleepTime > 0 || m_ParalysisTime > 0 || m_StunTime > 0;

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
        _magicPowerUpTime = CountDown(_magicPowerUpTime);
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
        _confusionAttackTime = CountDown(_confusionAttackTime);
        UpdateHarm(ref _continuationDamage);
        _specialTapSkillAttackTime = CountDown(_specialTapSkillAttackTime);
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
        _magicPowerUpTime = _powerUpAuraTime = m_SubstitutionTime = m_AvoidanceTime = 0;
        m_ItemAttackDownTime = _confusionAttackTime = _specialTapSkillAttackTime = 0;
        ProvocationClear();
        ProvocationAuraClear();
    }

    /// <summary>A unit's auras are removed together with it.</summary>
    private void EndAuras()
    {
        foreach (var aura in (ReadOnlySpan<Battle_StageSkill?>)
            [
                _mirrorAura, _bossAura, _missileAura, _flareAura, _rushAura, _dashAura, _tapAttackAndNockBackAura, _hateLine,
                _stateInvincibleSkill, _stateConfusionSkill, _statePoisonSkill, _stateContinuationPoisonAura,
                _cost.Aura, _reflection.Aura, _defenceUp.Aura, _dyingAttackPowerUp.Aura, _paralysis.Aura, _stun.Aura, _sleep.Aura,
                _freeze.Aura, _speedUp.Aura, _speedDown.Aura, _attackSpeedUp.Aura, _attackSpeedDown.Aura,
                _attackPowerUp.Aura, _attackPowerDown.Aura,
                _stateContinuationSpeedUp.m_Aura, m_StateContinuationSpeedDown.m_Aura,
                _stateContinuationAttackSpeedUp.m_Aura, _stateContinuationAttackSpeedDown.m_Aura,
                _stateContinuationAttackPowerUp.m_Aura, _stateContinuationAttackPowerDown.m_Aura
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
