using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>What makes the unit's blows stronger or weaker.</summary>
public sealed partial class Battle_StageUnit
{
    private TimedEffect _attackPowerUp;
    private TimedEffect _attackPowerDown;

    /// <summary>Shows that the next blow is charged, with the aura of a power-up.</summary>
    public float m_PowerUpAuraTime;

    private TimedEffect _dyingAttackPowerUp;
    private float _dyingAttackPowerUpCount;
    private float _dyingAttackPowerUpTiming;
    private float _dyingAttackPowerUpHealValue;

    /// <summary>A boost of magic acts through the row of its skill; this only keeps a second one out.</summary>
    public float m_MagicPowerUpTime;

    /// <summary>Factor on all damage that the unit does. It stays.</summary>
    public float m_PowerupAdj = 1;

    /// <summary>Factor on its next hit; 1 when none is charged.</summary>
    public float m_AttackInvinciblePower = 1;

    /// <summary>Its damage grows with every hit on the same target.</summary>
    public float m_AddDamageTime;

    public float m_AttackPowerUpTime => _attackPowerUp.Time;

    public float m_AttackPowerDownTime => _attackPowerDown.Time;

    /// <summary>Factor on its damage from power-ups; 1 without any.</summary>
    public float AttackPowerUpFactor => _attackPowerUp.FactorBeside(m_StateContinuationAttackPowerUp);

    /// <summary>The same from what weakens it.</summary>
    public float AttackPowerDownFactor => _attackPowerDown.FactorBeside(m_StateContinuationAttackPowerDown);

    /// <summary>A new power-up replaces the running one.</summary>
    public void SetAttackPowerUpTime(float time, float value)
    {
        if (!IsFalling && !IsUntouchable)
        {
            _attackPowerUp.Start(this, time, value, AtStatePos(SkillType.EF_STATE_ATTACK_POWERUP_A));
        }
    }

    public void AttackPowerUpClear() => _attackPowerUp.Clear();

    public void SetAttackPowerDownTime(float time, float value)
    {
        if (!Refuses(m_AttackPowerDownTime))
        {
            _attackPowerDown.Start(this, time, value, SkillType.EF_STATE_ATTACK_POWERDOWN);
        }
    }

    public void SetPowerUpAuraTime(float time)
    {
        if (!Refuses(m_PowerUpAuraTime))
        {
            m_PowerUpAuraTime = time;
            StartAura(ref _attackPowerUp.Aura, AtStatePos(SkillType.EF_STATE_ATTACK_POWERUP_A));
        }
    }

    /// <summary>Heals the unit again and again, and makes it stronger for good each time.</summary>
    public void SetDyingAttackPowerUpTime(float time, float timing, float healValue, float attackValue)
    {
        if (!Refuses(_dyingAttackPowerUp.Time))
        {
            _dyingAttackPowerUpCount = _dyingAttackPowerUpTiming = timing;
            _dyingAttackPowerUpHealValue = healValue;
            _dyingAttackPowerUp.Start(this, time, attackValue, SkillType.EF_SUPPORT_ATTACK_AURA);
        }
    }

    /// <summary>The aura stays until the next one ends.</summary>
    public void DyingAttackPowerUpTimeClear() => _dyingAttackPowerUp.Time = 0;

    public void SetMagicPowerUpTime(float time)
    {
        if (!Refuses(m_MagicPowerUpTime))
        {
            m_MagicPowerUpTime = time;
        }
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

    private void PowerUpAuraUpdate()
    {
        if (RunsOut(ref m_PowerUpAuraTime))
        {
            EndAura(ref _attackPowerUp.Aura);
        }
    }

    private void DyingAttackPowerUpUpdate()
    {
        if (_dyingAttackPowerUp.Time <= 0)
        {
            return;
        }

        _dyingAttackPowerUpCount -= Measure.FixedDeltaTime;
        if (_dyingAttackPowerUpCount <= 0)
        {
            ReceiveHeal(_dyingAttackPowerUpHealValue);
            m_PowerupAdj += _dyingAttackPowerUp.Value;
            _dyingAttackPowerUpCount = _dyingAttackPowerUpTiming;
        }

        _dyingAttackPowerUp.Tick();
    }
}
