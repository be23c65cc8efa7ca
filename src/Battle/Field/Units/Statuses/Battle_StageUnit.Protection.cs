namespace Quillmoor.Battle;

/// <summary>What shields the unit, and what draws attackers to it.</summary>
public sealed partial class Battle_StageUnit
{
    public float m_DefenceUpTime;
    public float m_DefenceUpValue;
    public Battle_StageSkill m_StateDefenceUpAura;

    public float m_GuardDefenceTime;
    public float m_GuardDefenceValue;
    public float m_ProvocationAuraTime;

    /// <summary>The circle of a guard's defence or provocation is shown.</summary>
    public bool m_GuardAura;

    public float m_ProvocationTime;
    public Battle_StageSkill m_HateLine;

    public float m_ReflectionTime;
    public Battle_StageSkill m_StateReflectionAura;

    public float m_AvoidanceTime;
    public float m_SubstitutionTime;
    public float m_ItemAttackDownTime;
    public float m_ItemAttackDownValue;

    public float m_CostTime;
    public Battle_StageSkill m_CostAura;
    public Battle_StageSkill m_FlareAura;

    public bool IsProvocation => m_ProvocationTime > 0;

    public void SetDefenceUpTime(float time, float value) => throw new NotImplementedException();

    public void SetGuardDefenceUpTime(float time, float value, bool effectFlag) => throw new NotImplementedException();

    public void SetProvocationAuraTime(float time) => throw new NotImplementedException();

    public void SetProvocationTime(float time) => throw new NotImplementedException();

    public void SetReflectionTime(float time) => throw new NotImplementedException();

    public void SetAvoidanceTime(float time) => throw new NotImplementedException();

    public void SetSubstitutionTime(float time) => throw new NotImplementedException();

    public void SetItemAttackDownTime(float time, float value) => throw new NotImplementedException();

    public void SetCostTime(float time) => throw new NotImplementedException();

    public void SetFlare(float time) => throw new NotImplementedException();

    public void FlareClear() => throw new NotImplementedException();

    public void ProvocationClear() => throw new NotImplementedException();
}
