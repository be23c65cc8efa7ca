using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>How statuses run out and end. A new one has a line in each of the three lists here.</summary>
public sealed partial class Battle_StageUnit
{
    /// <summary>Nothing harms the unit, and no new status takes hold of it.</summary>
    public bool IsUntouchable => m_StoneTime > 0 || m_GhostTime > 0;

    /// <summary>The unit neither walks nor attacks until all of this is over.</summary>
    private bool IsHeldUp => m_TapSkillDelayTime > 0 || m_StoneTime > 0 || m_SleepTime > 0 || m_ParalysisTime > 0 || m_StunTime > 0;

    public bool Resists(ResistanceAttr attr) => (m_CurrentUnitParam.m_ResistanceAttr & attr) != 0;

    /// <summary>One tick of every status. Their order is part of the rules.</summary>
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

    /// <summary>Stone ends nearly everything else that the unit is under.</summary>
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

    /// <summary>What shows on a unit goes with it.</summary>
    private void EndAuras()
    {
        foreach (var aura in (ReadOnlySpan<Battle_StageSkill>)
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

    /// <summary>One tick less; true in the tick in which the time is up.</summary>
    internal static bool RunsOut(ref float time)
    {
        if (time <= 0)
        {
            return false;
        }

        time -= Measure.FixedDeltaTime;
        return time <= 0;
    }

    /// <summary>A status takes hold only of a unit that doesn't have it yet.</summary>
    private bool Refuses(float runningTime) => IsFalling || IsUntouchable || runningTime > 0;

    /// <summary>Shows a status until <see cref="EndAura"/>.</summary>
    internal void StartAura(ref Battle_StageSkill aura, SkillType type, float range = AuraRange)
    {
        if (!aura.IsAlive())
        {
            EndAura(ref aura);
            aura = CreateSkill(type, this, null, m_Pos, range, m_CurrentUnitParam.m_AttackThrowSpeed);
        }
    }

    internal static void EndAura(ref Battle_StageSkill aura)
    {
        aura?.DelLoopEffect();
        aura?.Release();
        aura = null;
    }

    /// <summary>Some auras come in three heights, whose types follow each other.</summary>
    private SkillType AtStatePos(SkillType highest) =>
        m_CurrentUnitParam.m_StatePosType switch
        {
            StatePosType.BOTTOM => highest + 1,
            StatePosType.BOTTOM_BIG => highest + 2,
            _ => highest
        };
}
