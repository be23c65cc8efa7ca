using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Statuses and loss of hit points over time, and knock-backs.</summary>
public sealed partial class Battle_StageUnit
{
    private const float NockBackSeconds = 1f / 3;
    private const float NockBackStep = 0.1f;
    private const float WeakestNockBack = 0.01f;

    public Vec2 m_NockBackVec;
    public float m_NockBackTime;
    public float m_NockBackPower;

    /// <summary>Seconds for which the unit stands still after a knock-back.</summary>
    public float m_NockBackStopTime;

    /// <summary>Seconds until the next loss of hit points.</summary>
    public float m_LifeSubTimming;

    /// <summary>The same for the cost of its second attack.</summary>
    public float m_SecondAttackDeadTime;

    /// <param name="source">Origin of the hit.</param>
    public void SetNockBack(Vec2 source, float power)
    {
        if (!IsKing && !IsTowerUnit && power != 0 && !Resists(ResistanceAttr.NOCKBACK))
        {
            m_NockBackPower = power;
            m_NockBackTime = NockBackSeconds;
            m_NockBackVec = m_Pos - source;
        }
    }

    private void CalcImpact()
    {
        UpdateStatuses();
        if (m_State >= eState.MOVE)
        {
            UpdateLifeDrain();
            m_TapTimingCount = CountDown(m_TapTimingCount);
            m_TapStartTime = CountDown(m_TapStartTime);
            UpdateSecondAttackDrain();
        }

        UpdateNockBack();
    }

    /// <summary>Some units only live for a limited time. In the developers' test scene this doesn't apply to kings.</summary>
    private void UpdateLifeDrain()
    {
        var row = m_CurrentUnitParam;
        if (row.m_LifeSub <= 0 || row.m_LifeSubTimming <= 0 || Context.m_TimePause || (Context.isUnitDebugMode && IsKing))
        {
            return;
        }

        m_LifeSubTimming = CountDown(m_LifeSubTimming);
        if (m_LifeSubTimming <= 0)
        {
            m_LifeSubTimming = row.m_LifeSubTimming;
            SetDamage(m_HpMax / (row.m_LifeSub / row.m_LifeSubTimming), HitFlags.Wake, this, row.m_UnitID);
        }
    }

    private void UpdateSecondAttackDrain()
    {
        var row = m_CurrentUnitParam;
        if (row.m_SecondAttackLifeSub <= 0)
        {
            return;
        }

        m_SecondAttackDeadTime = CountDown(m_SecondAttackDeadTime);
        if (m_SecondAttackDeadTime <= 0)
        {
            m_SecondAttackDeadTime = row.m_SecondAttackDeadSpeed;
            SetDamage(m_HpMax * row.m_SecondAttackLifeSub, HitFlags.Ordinary | HitFlags.Suicide, this, row.m_UnitID);
        }
    }

    private void UpdateNockBack()
    {
        if (m_NockBackTime <= 0)
        {
            return;
        }

        m_NockBackTime -= Measure.FixedDeltaTime;
        m_NockBackPower *= Context.Tuning.m_NockBackPowerValue;
        if (m_NockBackPower < WeakestNockBack || m_NockBackTime < 0)
        {
            m_NockBackPower = m_NockBackTime = 0;
            m_NockBackStopTime = Context.Tuning.m_NockBackStopTime;
            SetState(eState.MOVE);
            m_TargetUnit = null;
            AttackAnimCancel();
        }

        m_Pos += m_NockBackVec.Normalized * NockBackStep * m_NockBackPower * m_NockBackTime;
    }

    private bool NockBackStopExec()
    {
        var stopped = m_NockBackStopTime > 0;
        m_NockBackStopTime = CountDown(m_NockBackStopTime);
        return stopped;
    }
}
