using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Statuses that hinder the unit.</summary>
public sealed partial class Battle_StageUnit
{
    /// <summary>Seconds in which the unit's hits confuse their targets.</summary>
    private float _confusionAttackTime;

    private TimedEffect _freeze;
    private TimedEffect _paralysis;
    private TimedEffect _stun;
    private TimedEffect _sleep;
    private float _confusionTime;
    private Battle_StageSkill? _stateConfusionSkill;

    public float m_FreezeTime => _freeze.Time;

    /// <summary>Fraction of its speed that a frozen unit keeps.</summary>
    public float m_FreezeValue => _freeze.Value;

    public float m_ParalysisTime => _paralysis.Time;

    public float m_StunTime => _stun.Time;

    public float m_SleepTime => _sleep.Time;

    /// <summary>Seconds in which the unit fights for the other side, which changes the unit lists of both sides.</summary>
    public float m_ConfusionTime
    {
        get => _confusionTime;
        set
        {
            if (value > 0 != _confusionTime > 0)
            {
                Context.ForgetUnitLists();
            }

            _confusionTime = value;
        }
    }

    public void SetFreezeTime(float time, float value)
    {
        if (!Refuses(m_FreezeTime))
        {
            _freeze.Start(this, time, value, SkillType.EF_STATE_FREEZE, m_CurrentUnitParam.m_AttackDamageRange);
        }
    }

    public void SetParalysisTime(float time)
    {
        if (!Refuses(m_ParalysisTime) && !Resists(ResistanceAttr.PARALYSIS))
        {
            _paralysis.Start(this, time, 0, SkillType.EF_STATE_PARALYSIS, m_CurrentUnitParam.m_AttackDamageRange);
        }
    }

    public void ParalysisClear() => _paralysis.Clear();

    public void SetStunTime(float time)
    {
        if (!Refuses(m_StunTime) && !Resists(ResistanceAttr.PARALYSIS))
        {
            SetMoveState();
            m_TargetUnit = null;
            _stun.Start(this, time, 0, SkillType.EF_STATE_PARALYSIS, m_CurrentUnitParam.m_AttackDamageRange);
        }
    }

    public void SetSleepTime(float time)
    {
        if (!Refuses(m_SleepTime) && !Resists(ResistanceAttr.SLEEP))
        {
            _sleep.Start(this, time, 0, SkillType.EF_STATE_SLEEP, m_CurrentUnitParam.m_AttackDamageRange);
        }
    }

    public void SleepClear() => _sleep.Clear();

    public void SetConfusionTime(float time)
    {
        if (Refuses(m_ConfusionTime) || Resists(ResistanceAttr.CONFUSION))
        {
            return;
        }

        m_ConfusionTime = time;
        SetMoveState();
        m_TargetUnit = null;
        Context.Show.StartLoop(this, LoopSound.Confusion, nameof(eBTSEID.SE_BT_skill_404_damage_L));
        StartAura(ref _stateConfusionSkill, SkillType.EF_STATE_CONFUSION, m_CurrentUnitParam.m_AttackDamageRange);
    }

    public void ConfusionClear()
    {
        m_ConfusionTime = 0;
        SetMoveState();
        m_TargetUnit = null;
        Context.Show.StopLoop(this, LoopSound.Confusion);
        EndAura(ref _stateConfusionSkill);
        m_Player.ClearTargetUnitSub(m_Player.GetMyTeam(), this);
        m_Player.ClearTargetUnitSub(m_Player.GetOpponentTeam(), this);
    }

    private void ConfusionUpdate()
    {
        if (m_ConfusionTime <= 0)
        {
            return;
        }

        m_ConfusionTime -= Measure.FixedDeltaTime;
        if (m_ConfusionTime <= 0)
        {
            ConfusionClear();
        }
    }
}
