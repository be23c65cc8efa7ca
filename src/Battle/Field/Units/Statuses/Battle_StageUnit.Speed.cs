using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>What makes the unit walk and strike faster or slower.</summary>
public sealed partial class Battle_StageUnit
{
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

    private float SpeedUpFactor => FactorOf(m_SpeedUpTime, m_SpeedUpValue, m_StateContinuationSpeedUp);

    private float SpeedDownFactor => FactorOf(m_SpeedDownTime, m_SpeedDownValue, m_StateContinuationSpeedDown);

    /// <summary>Factor on the time between two attacks, as is the other one.</summary>
    private float AttackSpeedUpFactor => FactorOf(m_AttackSpeedUpTime, m_AttackSpeedUpValue, m_StateContinuationAttackSpeedUp);

    private float AttackSpeedDownFactor => FactorOf(m_AttackSpeedDownTime, m_AttackSpeedDownValue, m_StateContinuationAttackSpeedDown);

    public void SetSpeedUpTime(float time, float value)
    {
        if (!Refuses(m_SpeedUpTime))
        {
            m_SpeedUpTime = time;
            m_SpeedUpValue = value;
            StartAura(ref m_StateSpeedUpAura, AtStatePos(SkillType.EF_STATE_SPEEDUP_A));
        }
    }

    public void SpeedUpClear()
    {
        m_SpeedUpTime = 0;
        EndAura(ref m_StateSpeedUpAura);
    }

    public void SetSpeedDownTime(float time, float value)
    {
        if (!Refuses(m_SpeedDownTime) && !Resists(ResistanceAttr.SPEEDDOWN))
        {
            m_SpeedDownTime = time;
            m_SpeedDownValue = value;
            Context.Show.StartLoop(this, LoopSound.SpeedDown, nameof(eBTSEID.SE_BT_skill_116_damage_L));
            StartAura(ref m_StateSpeedDownAura, SkillType.EF_STATE_SPEEDDOWN);
        }
    }

    public void SpeedDownClear()
    {
        m_SpeedDownTime = 0;
        Context.Show.StopLoop(this, LoopSound.SpeedDown);
        EndAura(ref m_StateSpeedDownAura);
    }

    public void SetAttackSpeedUpTime(float time, float value)
    {
        if (!Refuses(m_AttackSpeedUpTime))
        {
            m_AttackSpeedUpTime = time;
            m_AttackSpeedUpValue = value;
            StartAura(ref m_StateAttackSpeedUpAura, AtStatePos(SkillType.EF_STATE_ATTACK_SPEEDUP_A));
        }
    }

    public void AttackSpeedUpClear()
    {
        m_AttackSpeedUpTime = 0;
        EndAura(ref m_StateAttackSpeedUpAura);
    }

    public void SetAttackSpeedDownTime(float time, float value)
    {
        if (!Refuses(m_AttackSpeedDownTime))
        {
            m_AttackSpeedDownTime = time;
            m_AttackSpeedDownValue = value;
            StartAura(ref m_StateAttackSpeedDownAura, SkillType.EF_STATE_ATTACK_SPEEDDOWN);
        }
    }

    public void AttackSpeedDownClear()
    {
        m_AttackSpeedDownTime = 0;
        EndAura(ref m_StateAttackSpeedDownAura);
    }

    private void SpeedUpUpdate()
    {
        if (RunsOut(ref m_SpeedUpTime))
        {
            SpeedUpClear();
        }
    }

    private void SpeedDownUpdate()
    {
        if (RunsOut(ref m_SpeedDownTime))
        {
            SpeedDownClear();
        }
    }

    private void AttackSpeedUpUpdate()
    {
        if (RunsOut(ref m_AttackSpeedUpTime))
        {
            AttackSpeedUpClear();
        }
    }

    private void AttackSpeedDownUpdate()
    {
        if (RunsOut(ref m_AttackSpeedDownTime))
        {
            AttackSpeedDownClear();
        }
    }
}
