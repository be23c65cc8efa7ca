using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>What keeps the unit from acting as it would.</summary>
public sealed partial class Battle_StageUnit
{
    public float m_FreezeTime;

    /// <summary>Share of its speed that is left to a frozen unit.</summary>
    public float m_FreezeValue;

    public Battle_StageSkill m_StateFreezeSkill;

    public float m_LightningTime;

    public float m_ParalysisTime;
    public float m_ParalysisCount;
    public Battle_StageSkill m_StateParalysisSkill;

    public float m_StunTime;
    public Battle_StageSkill m_StateStunSkill;

    public float m_SleepTime;
    public float m_SleepCount;
    public Battle_StageSkill m_StateSleepSkill;

    public float m_ConfusionCount;
    public Battle_StageSkill m_StateConfusionSkill;

    /// <summary>Whom the unit hits is confused.</summary>
    public float m_ConfusionAttackTime;

    private float _confusionTime;

    /// <summary>The unit fights for the other side, and the lists of both sides have to know it.</summary>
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
            m_FreezeTime = time;
            m_FreezeValue = value;
            StartAura(ref m_StateFreezeSkill, SkillType.EF_STATE_FREEZE, m_CurrentUnitParam.m_AttackDamageRange);
        }
    }

    public void FreezeClear()
    {
        m_FreezeTime = 0;
        EndAura(ref m_StateFreezeSkill);
    }

    public void SetParalysisTime(float time)
    {
        if (!Refuses(m_ParalysisTime) && !Resists(ResistanceAttr.PARALYSIS))
        {
            m_ParalysisTime = time;
            m_ParalysisCount = 1;
            StartAura(ref m_StateParalysisSkill, SkillType.EF_STATE_PARALYSIS, m_CurrentUnitParam.m_AttackDamageRange);
        }
    }

    public void ParalysisClear()
    {
        m_ParalysisTime = 0;
        EndAura(ref m_StateParalysisSkill);
    }

    public void SetStunTime(float time)
    {
        if (!Refuses(m_StunTime) && !Resists(ResistanceAttr.PARALYSIS))
        {
            m_StunTime = time;
            SetMoveState();
            m_TargetUnit = null;
            StartAura(ref m_StateStunSkill, SkillType.EF_STATE_PARALYSIS, m_CurrentUnitParam.m_AttackDamageRange);
        }
    }

    public void StunClear()
    {
        m_StunTime = 0;
        EndAura(ref m_StateStunSkill);
    }

    public void SetSleepTime(float time)
    {
        if (!Refuses(m_SleepTime) && !Resists(ResistanceAttr.SLEEP))
        {
            m_SleepTime = time;
            m_SleepCount = 1;
            StartAura(ref m_StateSleepSkill, SkillType.EF_STATE_SLEEP, m_CurrentUnitParam.m_AttackDamageRange);
        }
    }

    public void SleepClear()
    {
        m_SleepTime = m_SleepCount = 0;
        EndAura(ref m_StateSleepSkill);
    }

    public void SetConfusionTime(float time)
    {
        if (Refuses(m_ConfusionTime) || Resists(ResistanceAttr.CONFUSION))
        {
            return;
        }

        m_ConfusionTime = time;
        m_ConfusionCount = 1;
        SetMoveState();
        m_TargetUnit = null;
        Context.Show.StartLoop(this, LoopSound.Confusion, nameof(eBTSEID.SE_BT_skill_404_damage_L));
        StartAura(ref m_StateConfusionSkill, SkillType.EF_STATE_CONFUSION, m_CurrentUnitParam.m_AttackDamageRange);
    }

    public void ConfusionClear()
    {
        m_ConfusionTime = m_ConfusionCount = 0;
        SetMoveState();
        m_TargetUnit = null;
        Context.Show.StopLoop(this, LoopSound.Confusion);
        EndAura(ref m_StateConfusionSkill);
        m_Player.ClearTargetUnitSub(m_Player.GetMyTeam(), this);
        m_Player.ClearTargetUnitSub(m_Player.GetOpponentTeam(), this);
    }

    private void FreezeUpdate()
    {
        if (RunsOut(ref m_FreezeTime))
        {
            FreezeClear();
        }
    }

    private void ParalysisUpdate()
    {
        if (m_ParalysisTime > 0)
        {
            m_ParalysisCount = NextSecond(m_ParalysisCount);
        }

        if (RunsOut(ref m_ParalysisTime))
        {
            ParalysisClear();
        }
    }

    private void StunUpdate()
    {
        if (RunsOut(ref m_StunTime))
        {
            StunClear();
        }
    }

    private void SleepUpdate()
    {
        if (RunsOut(ref m_SleepTime))
        {
            SleepClear();
        }
    }

    private void ConfusionUpdate()
    {
        if (m_ConfusionTime <= 0)
        {
            return;
        }

        m_ConfusionCount = NextSecond(m_ConfusionCount);
        m_ConfusionTime -= Measure.FixedDeltaTime;
        if (m_ConfusionTime <= 0)
        {
            ConfusionClear();
        }
    }

    /// <summary>Counts the seconds of an ailment down from 1 again and again, as the others at a battle are told.</summary>
    private static float NextSecond(float count) => count - Measure.FixedDeltaTime <= 0 ? 1 : count - Measure.FixedDeltaTime;
}
