using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>The life cycle of a skill: it moves, may hit repeatedly, hits once more at its end, and is removed.</summary>
public sealed partial class Battle_StageSkill
{
    private const float FadeTime = 2;
    private const float TimeToNextEnd = 3;
    private const float Tremor = 0.1f;

    /// <summary>Whether it ended in this tick.</summary>
    private bool _isEnd;

    /// <summary>Whether the operations for its end are still to run.</summary>
    private bool _isFinishExec = true;

    /// <summary>Set when an aura or a hate line is stopped.</summary>
    private bool _isLoopEnd;

    /// <summary>Seconds until the next hit of a skill that hits repeatedly.</summary>
    private float _damageTime;

    /// <summary>Seconds left of fading out.</summary>
    private float _endTime;

    private bool CanBeStopped => m_SkillData.m_eAliveType is AliveType.LOOP or AliveType.HATELINE;

    public void SyncUpdate()
    {
        m_NowPos = m_Pos_Start;
        _isEnd = false;
        if (_endTime <= 0)
        {
            Step();
            return;
        }

        _endTime -= Measure.FixedDeltaTime;
        if (_endTime <= 0)
        {
            SkillDelete();
        }
    }

    /// <summary>Stops an aura or a hate line immediately.</summary>
    public void DelLoopEffect() => _isLoopEnd |= CanBeStopped;

    /// <summary>Stops it, but lets its effects fade out.</summary>
    public void DelLoopEffectDelay()
    {
        FadeEffects();
        DelLoopEffect();
    }

    public void SetSkillEnd()
    {
        _aliveTime = 0;
        Arrive();
    }

    private void Step()
    {
        MoveExec();
        ContinuationExec();
        MoveEffects();
        FinishExec();
        if (_isEnd)
        {
            SkillDelete();
        }
    }

    private void ContinuationExec()
    {
        var row = m_SkillData;
        if (!row.m_ContinuationExec)
        {
            return;
        }

        _damageTime -= Measure.FixedDeltaTime;
        if (_damageTime >= 0)
        {
            return;
        }

        RunAll(row.m_ContinuationExecInitFunc, m_StageUnit);
        _damageTime = row.m_ContinuationDamageTimming ? _commonDamageTiming : 0;
        foreach (var unit in GetUnitList())
        {
            PlaySkillSE(eSkillSE.HIT);
            RunAll(row.m_ContinuationExecFunc, unit);
            ShowHit(row.m_HitEffect, unit, isRepeated: true);
            if (row.m_ContinuationHitStop)
            {
                SetSkillEnd();
                break;
            }
        }
    }

    private void MoveEffects()
    {
        foreach (var effect in m_Effect)
        {
            switch (effect.m_Info.continuationPos)
            {
                case EffectInfo.LeadsSkillToCaster:
                    SetPosition(m_StageUnit.m_Pos);
                    break;
                case EffectInfo.FollowsSkill:
                    effect.m_Pos = m_NowPos;
                    break;
            }
        }
    }

    private void FinishExec()
    {
        if (!_isEnd || !_isFinishExec)
        {
            return;
        }

        _isFinishExec = false;
        _moveSpeed = -1;
        EndEffects();
        if (m_SkillData.m_eAliveType == AliveType.TIME && HasLastingEffect())
        {
            _isEnd = false;
            _isFinishExec = true;
            _aliveTime = TimeToNextEnd;
        }

        var row = m_SkillData;
        var units = GetUnitList();
        PlaySkillSE(eSkillSE.LANDING);
        PlaySkillLoopSE(eSkillSE.LANDING);
        if (row.m_Tremor > 0)
        {
            Context.Show.SetTremor(Tremor);
        }

        foreach (var effect in row.m_LandingEffect)
        {
            CreateEffect(effect, m_NowPos, m_NowPos, effect.posset, isManaged: false);
        }

        foreach (var unit in units)
        {
            PlaySkillSE(eSkillSE.HIT);
            RunAll(row.m_FinishExecFunc, unit);
            ShowHit(row.m_HitEffect, unit, isRepeated: false);
        }

        if (units.Count == 0)
        {
            RunAll(row.m_NonFinishExecFunc, m_StageUnit);
        }

        RunAll(row.m_LastExecFunc, m_StageUnit);
        foreach (var link in row.m_NextLinkSkill)
        {
            m_StageUnit.CastSkill(
                link.m_SkillID, m_StageUnit, m_TargetUnit, m_LastTargetPos, _commonAttackDamageRange, _commonAttackThrowSpeed);
        }

        if (row.m_FadeEnd)
        {
            StartFading();
        }
    }

    private void StartFading()
    {
        _isEnd = false;
        _endTime = FadeTime;
        FadeEffects();
    }

    private void SkillDelete()
    {
        LoppSEAllStop();
        holder.DelStageSkill(this);
    }
}
