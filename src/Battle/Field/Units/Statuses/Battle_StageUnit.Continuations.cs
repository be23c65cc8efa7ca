namespace Quillmoor.Battle;

/// <summary>
/// What holds for as long as the unit stands inside an aura: each tick asks for it anew, and the unit's next tick obeys.
/// </summary>
public sealed partial class Battle_StageUnit
{
    public bool m_StateContinuationSpeedUpFlag;
    public bool m_StateContinuationSpeedUpExecFlag;
    public float m_StateContinuationSpeedUpValue = 1;

    public bool m_StateContinuationSpeedDownFlag;
    public bool m_StateContinuationSpeedDownExecFlag;
    public float m_StateContinuationSpeedDownValue = 1;

    public bool m_StateContinuationAttackSpeedUpFlag;
    public bool m_StateContinuationAttackSpeedUpExecFlag;
    public float m_StateContinuationAttackSpeedUpValue = 1;

    public bool m_StateContinuationAttackSpeedDownFlag;
    public bool m_StateContinuationAttackSpeedDownExecFlag;
    public float m_StateContinuationAttackSpeedDownValue = 1;

    public bool m_StateContinuationAttackPowerUpFlag;
    public bool m_StateContinuationAttackPowerUpExecFlag;
    public float m_StateContinuationAttackPowerUpValue = 1;

    public bool m_StateContinuationAttackPowerDownFlag;
    public bool m_StateContinuationAttackPowerDownExecFlag;
    public float m_StateContinuationAttackPowerDownValue = 1;

    public void SetContinuationSpeedUp(float value) => throw new NotImplementedException();

    public void SetContinuationSpeedDown(float value) => throw new NotImplementedException();

    public void SetContinuationAttackSpeedUp(float value) => throw new NotImplementedException();

    public void SetContinuationAttackSpeedDown(float value) => throw new NotImplementedException();

    public void SetContinuationAttackPowerUp(float value) => throw new NotImplementedException();

    public void SetContinuationAttackPowerDown(float value) => throw new NotImplementedException();

    public void SetContinuationHeal(float timing, float value) => throw new NotImplementedException();

    public void SetContinuationPoison(float timing, float value, Battle_StageUnit attacker) => throw new NotImplementedException();

    public void SetContinuationDamage(float timing, float value, Battle_StageUnit attacker) => throw new NotImplementedException();

    partial void UpdateStateContinuation();
}
