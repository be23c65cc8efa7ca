namespace Quillmoor.Battle;

/// <summary>What makes the unit stronger or weaker, faster or slower.</summary>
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

    public float m_PowerUpAuraTime;

    public float m_DyingAttackPowerUpTime;
    public float m_DyingAttackPowerUpCount;
    public float m_DyingAttackPowerUpTiming;
    public float m_DyingAttackPowerUpHealValue;
    public float m_DyingAttackPowerUpAttackValue;
    public Battle_StageSkill m_StateDyingPowerUpAura;

    public float m_MagicPowerUpTime;
    public float m_MagicPowerUpCount;
    public float m_MagicCorrectValue = 1;

    public float m_SpeedUpTime;
    public float m_SpeedUpValue = 1.2f;
    public Battle_StageSkill m_StateSpeedUpAura;

    public float m_SpeedDownTime;
    public float m_SpeedDownValue = 0.7f;
    public Battle_StageSkill m_StateSpeedDownAura;

    public float m_AttackSpeedUpTime;
    public float m_AttackSpeedUpValue = 1.2f;
    public Battle_StageSkill m_StateAttackSpeedUpAura;

    public float m_AttackSpeedDownTime;
    public float m_AttackSpeedDownValue = 0.7f;
    public Battle_StageSkill m_StateAttackSpeedDownAura;

    /// <summary>Factor on all damage that the unit does. It stays.</summary>
    public float m_PowerupAdj = 1;

    /// <summary>Factor on its next hit; 1 when none is charged.</summary>
    public float m_AttackInvinciblePower = 1;

    /// <summary>Its damage grows with every hit on the same target.</summary>
    public float m_AddDamageTime;

    public void SetAttackPowerUpTime(float time, float value) => throw new NotImplementedException();

    public void SetAttackPowerDownTime(float time, float value) => throw new NotImplementedException();

    public void SetPowerUpAuraTime(float time) => throw new NotImplementedException();

    public void SetSpeedUpTime(float time, float value) => throw new NotImplementedException();

    public void SetSpeedDownTime(float time, float value) => throw new NotImplementedException();

    public void SetAttackSpeedUpTime(float time, float value) => throw new NotImplementedException();

    public void SetAttackSpeedDownTime(float time, float value) => throw new NotImplementedException();

    public void SetAddDamageTime(float time) => throw new NotImplementedException();

    public void AttackPowerUpClear() => throw new NotImplementedException();

    public void DyingAttackPowerUpTimeClear() => throw new NotImplementedException();
}
