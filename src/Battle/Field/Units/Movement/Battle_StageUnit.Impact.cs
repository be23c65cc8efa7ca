using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Statuses and loss of hit points over time, and knock-backs.</summary>
public sealed partial class Battle_StageUnit
{
    private const float NockBackSeconds = 1f / 3;
    private const float NockBackStep = 0.1f;
    private const float WeakestNockBack = 0.01f;

    private NockBack _nockBack;

    /// <summary>Seconds until the next loss of hit points.</summary>
    private float _lifeSubTimming;

    /// <summary>The same for the cost of its second attack.</summary>
    private float _secondAttackDeadTime;

    /// <param name="source">Origin of the hit.</param>
    public void SetNockBack(Vec2 source, float power)
    {
        if (!IsKing && !IsTowerUnit && power != 0 && !Resists(ResistanceAttr.NOCKBACK))
        {
            _nockBack.Power = power;
            _nockBack.Time = NockBackSeconds;
            _nockBack.Vec = m_Pos - source;
        }
    }

    private void CalcImpact()
    {
        UpdateStatuses();
        if (m_State >= eState.MOVE)
        {
            UpdateLifeDrain();
            _tapTimingCount = CountDown(_tapTimingCount);
            _tapStartTime = CountDown(_tapStartTime);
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

        _lifeSubTimming = CountDown(_lifeSubTimming);
        if (_lifeSubTimming <= 0)
        {
            _lifeSubTimming = row.m_LifeSubTimming;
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

        _secondAttackDeadTime = CountDown(_secondAttackDeadTime);
        if (_secondAttackDeadTime <= 0)
        {
            _secondAttackDeadTime = row.m_SecondAttackDeadSpeed;
            SetDamage(m_HpMax * row.m_SecondAttackLifeSub, HitFlags.Ordinary | HitFlags.Suicide, this, row.m_UnitID);
        }
    }

    private void UpdateNockBack()
    {
        if (_nockBack.Time <= 0)
        {
            return;
        }

        _nockBack.Time -= Measure.FixedDeltaTime;
        _nockBack.Power *= Context.Tuning.m_NockBackPowerValue;
        if (_nockBack.Power < WeakestNockBack || _nockBack.Time < 0)
        {
            _nockBack.Power = _nockBack.Time = 0;
            _nockBack.StopTime = Context.Tuning.m_NockBackStopTime;
            SetState(eState.MOVE);
            m_TargetUnit = null;
            AttackAnimCancel();
        }

        m_Pos += _nockBack.Vec.Normalized * NockBackStep * _nockBack.Power * _nockBack.Time;
    }

    private bool NockBackStopExec()
    {
        var stopped = _nockBack.StopTime > 0;
        _nockBack.StopTime = CountDown(_nockBack.StopTime);
        return stopped;
    }
}
