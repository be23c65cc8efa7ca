namespace Quillmoor.Battle;

/// <summary>Operations that give a status. Whether it takes hold is up to the unit.</summary>
public sealed partial class Battle_StageSkill
{
    private const float OneShotTime = 0.2f;

    private void SkillExecSetPoisonTime(Battle_StageUnit unit) =>
        unit.SetPoisonTime(m_CommonReactionTime, m_CommonDamageTiming, m_CommonDamageValue, m_StageUnit);

    private void SkillExecSetSleepTime(Battle_StageUnit unit) => unit.SetSleepTime(m_CommonReactionTime);

    private void SkillExecSetParalysisTime(Battle_StageUnit unit) => unit.SetParalysisTime(m_CommonReactionTime);

    private void SkillExecSetConfusionTime(Battle_StageUnit unit) => unit.SetConfusionTime(m_CommonReactionTime);

    private void SkillExecSetSpeedDownTime(Battle_StageUnit unit) => unit.SetSpeedDownTime(m_CommonReactionTime, m_CommonReactionValue);

    private void SkillExecSetStunTime(Battle_StageUnit unit) => unit.SetStunTime(m_CommonReactionTime);

    private void SkillExecSetStoneTime(Battle_StageUnit unit) => unit.SetStoneTime(m_CommonReactionTime);

    private void SkillExecSetAttackPowerUpTime(Battle_StageUnit unit) =>
        unit.SetAttackPowerUpTime(m_CommonReactionTime, m_CommonReactionValue);

    private void SkillExecSetAttackPowerUpTimeOneShot(Battle_StageUnit unit) =>
        unit.SetAttackPowerUpTime(OneShotTime, m_CommonReactionValue);

    private void SkillExecSetDefencePowerUpTime(Battle_StageUnit unit) =>
        unit.SetDefenceUpTime(m_CommonReactionTime, m_CommonReactionValue);

    private void SkillExecSetAttackPowerDownTime(Battle_StageUnit unit) =>
        unit.SetAttackPowerDownTime(m_CommonReactionTime, m_CommonReactionValue);

    private void SkillExecSetAttackSpeedUpTime(Battle_StageUnit unit) =>
        unit.SetAttackSpeedUpTime(m_CommonReactionTime, m_CommonReactionValue);

    private void SkillExecSetTapAttackSpeedUpTime(Battle_StageUnit unit) => SkillExecSetAttackSpeedUpTime(unit);

    private void SkillExecSetAttackSpeedDownTime(Battle_StageUnit unit) =>
        unit.SetAttackSpeedDownTime(m_CommonReactionTime, m_CommonReactionValue);

    private void SkillExecSetTapAttackSpeedDownTime(Battle_StageUnit unit) => SkillExecSetAttackSpeedDownTime(unit);

    private void SkillExecSetMoveSpeedUpTime(Battle_StageUnit unit) => unit.SetSpeedUpTime(m_CommonReactionTime, m_CommonReactionValue);

    private void SkillExecSetContinuationDamageTime(Battle_StageUnit unit) =>
        unit.SetContinuationDamageTime(m_CommonReactionTime, m_CommonDamageTiming, m_CommonDamageValue, m_StageUnit);

    private void SkillExecSetContinuationPoison(Battle_StageUnit unit) =>
        unit.SetContinuationPoison(m_CommonDamageTiming, m_CommonDamageValue, m_StageUnit);

    private void SkillExecSetContinuationSpeedUp(Battle_StageUnit unit) => unit.SetContinuationSpeedUp(m_CommonReactionValue);

    private void SkillExecSetContinuationSpeedDown(Battle_StageUnit unit) => unit.SetContinuationSpeedDown(m_CommonReactionValue);

    private void SkillExecSetContinuationAttackSpeedUp(Battle_StageUnit unit) =>
        unit.SetContinuationAttackSpeedUp(m_CommonReactionValue);

    private void SkillExecSetContinuationAttackSpeedDown(Battle_StageUnit unit) =>
        unit.SetContinuationAttackSpeedDown(m_CommonReactionValue);

    private void SkillExecSetContinuationAttackPowerUp(Battle_StageUnit unit) =>
        unit.SetContinuationAttackPowerUp(m_CommonReactionValue);

    private void SkillExecSetContinuationAttackPowerDown(Battle_StageUnit unit) =>
        unit.SetContinuationAttackPowerDown(m_CommonReactionValue);
}
