using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>What makes the unit's blows stronger or weaker.</summary>
public sealed partial class Battle_StageUnit
{
    public float m_AttackPowerUpTime;
    public float m_AttackPowerUpCount;
    public float m_AttackPowerUpCorrectValue = 1;
    public Battle_StageSkill m_StateAttackPowerUpAura;

    public float m_AttackPowerDownTime;
    public float m_AttackPowerDownCount;
    public float m_AttackPowerDownCorrectValue = 1;
    public Battle_StageSkill m_StateAttackPowerDownAura;

    /// <summary>Shows that the next blow is charged, with the aura of a power-up.</summary>
    public float m_PowerUpAuraTime;

    public float m_DyingAttackPowerUpTime;
    public float m_DyingAttackPowerUpCount;
    public float m_DyingAttackPowerUpTiming;
    public float m_DyingAttackPowerUpHealValue;
    public float m_DyingAttackPowerUpAttackValue;
    public Battle_StageSkill m_StateDyingPowerUpAura;

    // A boost of magic acts through the row of its skill; these only remember it.
    public float m_MagicPowerUpTime;
    public float m_MagicPowerUpCount;
    public float m_MagicCorrectValue = 1;

    /// <summary>Factor on all damage that the unit does. It stays.</summary>
    public float m_PowerupAdj = 1;

    /// <summary>Factor on its next hit; 1 when none is charged.</summary>
    public float m_AttackInvinciblePower = 1;

    /// <summary>Its damage grows with every hit on the same target.</summary>
    public float m_AddDamageTime;

    /// <summary>Factor on its damage from power-ups; 1 without any.</summary>
    public float AttackPowerUpFactor => FactorOf(m_AttackPowerUpTime, m_AttackPowerUpCorrectValue, m_StateContinuationAttackPowerUp);

    /// <summary>The same from what weakens it.</summary>
    public float AttackPowerDownFactor =>
        FactorOf(m_AttackPowerDownTime, m_AttackPowerDownCorrectValue, m_StateContinuationAttackPowerDown);

    /// <summary>A new power-up replaces the running one.</summary>
    public void SetAttackPowerUpTime(float time, float value)
    {
        if (!IsUntouchable)
        {
            m_AttackPowerUpTime = time;
            m_AttackPowerUpCorrectValue = value;
            StartAura(ref m_StateAttackPowerUpAura, AtStatePos(SkillType.EF_STATE_ATTACK_POWERUP_A));
        }
    }

    public void AttackPowerUpClear()
    {
        m_AttackPowerUpTime = 0;
        m_AttackPowerUpCorrectValue = 1;
        EndAura(ref m_StateAttackPowerUpAura);
    }

    public void SetAttackPowerDownTime(float time, float value)
    {
        if (!Refuses(m_AttackPowerDownTime))
        {
            m_AttackPowerDownTime = time;
            m_AttackPowerDownCorrectValue = value;
            StartAura(ref m_StateAttackPowerDownAura, SkillType.EF_STATE_ATTACK_POWERDOWN);
        }
    }

    public void AttackPowerDownClear()
    {
        m_AttackPowerDownTime = 0;
        m_AttackPowerDownCorrectValue = 1;
        EndAura(ref m_StateAttackPowerDownAura);
    }

    public void SetPowerUpAuraTime(float time)
    {
        if (!Refuses(m_PowerUpAuraTime))
        {
            m_PowerUpAuraTime = time;
            StartAura(ref m_StateAttackPowerUpAura, AtStatePos(SkillType.EF_STATE_ATTACK_POWERUP_A));
        }
    }

    public void PowerUpAuraClear()
    {
        m_PowerUpAuraTime = 0;
        EndAura(ref m_StateAttackPowerUpAura);
    }

    /// <summary>Heals the unit again and again, and makes it stronger for good each time.</summary>
    public void SetDyingAttackPowerUpTime(float time, float timing, float healValue, float attackValue)
    {
        if (!Refuses(m_DyingAttackPowerUpTime))
        {
            m_DyingAttackPowerUpTime = time;
            m_DyingAttackPowerUpCount = m_DyingAttackPowerUpTiming = timing;
            m_DyingAttackPowerUpHealValue = healValue;
            m_DyingAttackPowerUpAttackValue = attackValue;
            StartAura(ref m_StateDyingPowerUpAura, SkillType.EF_SUPPORT_ATTACK_AURA);
        }
    }

    /// <summary>The aura stays until the next one ends.</summary>
    public void DyingAttackPowerUpTimeClear() => m_DyingAttackPowerUpTime = m_DyingAttackPowerUpCount = 0;

    public void SetMagicPowerUpTime(float time, float value)
    {
        if (!Refuses(m_MagicPowerUpTime))
        {
            m_MagicPowerUpTime = time;
            m_MagicCorrectValue = value;
        }
    }

    public void MagicPowerUpClear()
    {
        m_MagicPowerUpTime = 0;
        m_MagicCorrectValue = 1;
    }

    public void SetAddDamageTime(float time)
    {
        if (!Refuses(m_AddDamageTime))
        {
            m_AddDamageTime = time;
        }
    }

    /// <summary>Puts the attack of a tap skill in the place of every normal one.</summary>
    public void SetSpecialTapSkillAttackTime(float time, TapSkillType skill)
    {
        if (!Refuses(m_SpecialTapSkillAttackTime))
        {
            m_SpecialTapSkillAttackTime = time;
            m_SpecialTapSkillAttackType = skill;
        }
    }

    private void AttackPowerUpUpdate()
    {
        if (RunsOut(ref m_AttackPowerUpTime))
        {
            AttackPowerUpClear();
        }
    }

    private void AttackPowerDownUpdate()
    {
        if (RunsOut(ref m_AttackPowerDownTime))
        {
            AttackPowerDownClear();
        }
    }

    private void PowerUpAuraUpdate()
    {
        if (RunsOut(ref m_PowerUpAuraTime))
        {
            PowerUpAuraClear();
        }
    }

    private void MagicPowerUpUpdate()
    {
        if (RunsOut(ref m_MagicPowerUpTime))
        {
            MagicPowerUpClear();
        }
    }

    private void DyingAttackPowerUpUpdate()
    {
        if (m_DyingAttackPowerUpTime <= 0)
        {
            return;
        }

        m_DyingAttackPowerUpCount -= Measure.FixedDeltaTime;
        if (m_DyingAttackPowerUpCount <= 0)
        {
            ReceiveHeal(m_DyingAttackPowerUpHealValue);
            m_PowerupAdj += m_DyingAttackPowerUpAttackValue;
            m_DyingAttackPowerUpCount = m_DyingAttackPowerUpTiming;
        }

        if (RunsOut(ref m_DyingAttackPowerUpTime))
        {
            DyingAttackPowerUpTimeClear();
            EndAura(ref m_StateDyingPowerUpAura);
        }
    }

    /// <summary>What a status of that kind and an aura that asks for the same come to.</summary>
    private static float FactorOf(float time, float value, in Continuation continuation) =>
        (time > 0 ? value : 1) * continuation.Value;
}
