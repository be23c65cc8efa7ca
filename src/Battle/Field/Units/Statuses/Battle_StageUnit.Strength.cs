using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Statuses that change the damage of the unit's attacks.</summary>
public sealed partial class Battle_StageUnit
{
    private TimedEffect _attackPowerUp;
    private TimedEffect _attackPowerDown;

    /// <summary>Seconds in which a charged attack is shown by the aura of a power-up.</summary>
    private float _powerUpAuraTime;

    private TimedEffect _dyingAttackPowerUp;
    private float _dyingAttackPowerUpCount;
    private float _dyingAttackPowerUpTiming;
    private float _dyingAttackPowerUpHealValue;

    /// <summary>Seconds left of a magic boost. The boost itself comes from the row of its skill; this only prevents a second one.</summary>
    private float _magicPowerUpTime;

    /// <summary>Permanent factor on all damage that the unit deals.</summary>
    public float m_PowerupAdj { get; private set; } = 1;

    /// <summary>Factor on its next hit; 1 without a charge.</summary>
    internal float m_AttackInvinciblePower = 1;

    /// <summary>Seconds in which its damage grows with every hit on the same target.</summary>
    public float m_AddDamageTime { get; private set; }

    public float m_AttackPowerUpTime => _attackPowerUp.Time;

    public float m_AttackPowerDownTime => _attackPowerDown.Time;

    /// <summary>Factor of the power-ups on its damage; 1 without any.</summary>
    public float AttackPowerUpFactor => _attackPowerUp.FactorBeside(_stateContinuationAttackPowerUp);

    /// <summary>The same for power-downs.</summary>
    public float AttackPowerDownFactor => _attackPowerDown.FactorBeside(_stateContinuationAttackPowerDown);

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
        if (!Refuses(_powerUpAuraTime))
        {
            _powerUpAuraTime = time;
            StartAura(ref _attackPowerUp.Aura, AtStatePos(SkillType.EF_STATE_ATTACK_POWERUP_A));
        }
    }

    /// <summary>Heals the unit periodically, and makes it permanently stronger each time.</summary>
    public void SetDyingAttackPowerUpTime(float time, float timing, float healValue, float attackValue)
    {
        if (!Refuses(_dyingAttackPowerUp.Time))
        {
            _dyingAttackPowerUpCount = _dyingAttackPowerUpTiming = timing;
            _dyingAttackPowerUpHealValue = healValue;
            _dyingAttackPowerUp.Start(this, time, attackValue, SkillType.EF_SUPPORT_ATTACK_AURA);
        }
    }

    /// <summary>Keeps the aura until the next such status ends.</summary>
    public void DyingAttackPowerUpTimeClear() => _dyingAttackPowerUp.Time = 0;

    public void SetMagicPowerUpTime(float time)
    {
        if (!Refuses(_magicPowerUpTime))
        {
            _magicPowerUpTime = time;
        }
    }

    public void SetAddDamageTime(float time)
    {
        if (!Refuses(m_AddDamageTime))
        {
            m_AddDamageTime = time;
        }
    }

    /// <summary>Replaces every normal attack by that of a tap skill.</summary>
    public void SetSpecialTapSkillAttackTime(float time, TapSkillType skill)
    {
        if (!Refuses(_specialTapSkillAttackTime))
        {
            _specialTapSkillAttackTime = time;
            _specialTapSkillAttackType = skill;
        }
    }

    private void PowerUpAuraUpdate()
    {
        if (RunsOut(ref _powerUpAuraTime))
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
