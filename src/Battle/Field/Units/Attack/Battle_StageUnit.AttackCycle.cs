namespace Quillmoor.Battle;

public sealed partial class Battle_StageUnit
{
    /// <summary>Seconds until the next attack may start.</summary>
    public float m_AttackWaitTime;

    public bool m_AttackStop;

    /// <summary>Off only while a developer tries the unit out.</summary>
    public bool m_DebugAttack = true;

    /// <summary>Fast attacks that are left.</summary>
    public int m_FastAttack;

    /// <summary>Delay of blows, changed by the wait that was set last.</summary>
    public float m_FastAttackSpeedAdj = 1;

    public Battle_StageUnit m_OldAttackTargetUnit;

    /// <summary>How many attacks in a row went to the same target.</summary>
    public int m_OldAttackCount;

    /// <summary>Seconds between two attacks. Asking changes nothing.</summary>
    public float GetAttackWaitTime() => throw new NotImplementedException();

    public float GetAttackAnimTime() => m_CurrentUnitParam.m_AttackAnimTime;

    public void AttackAnimCancel() => m_StageUnitAnimI.SetAttack(false, 0);

    partial void UpdateAttackWaitTime();

    partial void AttackExec();

    partial void AttackAfterExec();
}
