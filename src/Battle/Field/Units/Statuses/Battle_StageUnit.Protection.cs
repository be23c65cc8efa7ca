using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>What shields the unit or others, and marks that it only wears.</summary>
public sealed partial class Battle_StageUnit
{
    public float m_DefenceUpTime;
    public float m_DefenceUpValue;
    public Battle_StageSkill m_StateDefenceUpAura;

    public float m_ReflectionTime;
    public Battle_StageSkill m_StateReflectionAura;

    public float m_AvoidanceTime;

    /// <summary>The unit takes the hits of those beside it.</summary>
    public float m_SubstitutionTime;

    public float m_ItemAttackDownTime;
    public float m_ItemAttackDownValue;

    public float m_CostTime;
    public Battle_StageSkill m_CostAura;

    /// <summary>The countdown of a rocket.</summary>
    public Battle_StageSkill m_FlareAura;

    public void SetDefenceUpTime(float time, float value)
    {
        if (!Refuses(m_DefenceUpTime))
        {
            m_DefenceUpTime = time;
            m_DefenceUpValue = value;
            StartAura(ref m_StateDefenceUpAura, AtStatePos(SkillType.EF_STATE_DEFENSE_POWERUP_A));
        }
    }

    public void DefenceUpClear()
    {
        m_DefenceUpTime = m_DefenceUpValue = 0;
        EndAura(ref m_StateDefenceUpAura);
    }

    public void SetReflectionTime(float time)
    {
        if (!Refuses(m_ReflectionTime))
        {
            m_ReflectionTime = time;
            StartAura(ref m_StateReflectionAura, SkillType.EF_MIRROR_AURA);
        }
    }

    public void ReflectionClear()
    {
        m_ReflectionTime = 0;
        EndAura(ref m_StateReflectionAura);
    }

    public void SetAvoidanceTime(float time)
    {
        if (!Refuses(m_AvoidanceTime))
        {
            m_AvoidanceTime = time;
        }
    }

    public void SetSubstitutionTime(float time)
    {
        if (!Refuses(m_SubstitutionTime))
        {
            m_SubstitutionTime = time;
        }
    }

    public void SetItemAttackDownTime(float time, float value)
    {
        if (!Refuses(m_ItemAttackDownTime))
        {
            m_ItemAttackDownTime = time;
            m_ItemAttackDownValue = value;
        }
    }

    public void SetCostTime(float time)
    {
        if (m_CostTime <= 0)
        {
            m_CostTime = time;
            var range = m_CurrentUnitParam.m_TapSkillAttackDamageRange;
            m_CostAura = CreateSkill(SkillType.EF_TAP_SKILL_COST, this, null, m_Pos, range, 0);
        }
    }

    /// <param name="time">Seconds that the mark counts down.</param>
    public void SetFlare(float time)
    {
        if (m_FlareAura.IsAlive())
        {
            return;
        }

        var row = m_CurrentUnitParam;
        m_FlareAura = CreateSkill(
            SkillType.EF_FLARE_AURA, this, null, GetPosBody(), row.m_AttackDamageRange, row.m_AttackThrowSpeed);
        if (m_FlareAura.GetEffect(0) is { } effect)
        {
            effect.m_Speed = time > 0 ? 1 / time : 1;
        }
    }

    public void FlareClear() => EndAura(ref m_FlareAura);

    private void DefenceUpUpdate()
    {
        if (RunsOut(ref m_DefenceUpTime))
        {
            DefenceUpClear();
        }
    }

    private void ReflectionUpdate()
    {
        if (RunsOut(ref m_ReflectionTime))
        {
            ReflectionClear();
        }
    }

    private void CostUpdate()
    {
        if (RunsOut(ref m_CostTime))
        {
            EndAura(ref m_CostAura);
        }
    }
}
