namespace Quillmoor.Battle;

/// <summary>What keeps the unit from acting as it would.</summary>
public sealed partial class Battle_StageUnit
{
    public float m_FreezeTime;
    public float m_FreezeValue;
    public Battle_StageSkill m_StateFreezeSkill;

    public float m_StoneTime;
    public float m_GhostTime;
    public float m_LightningTime;

    public float m_ParalysisTime;
    public float m_ParalysisCount;
    public Battle_StageSkill m_StateParalysisSkill;

    public float m_StunTime;
    public float m_StunCount;
    public Battle_StageSkill m_StateStunSkill;

    public float m_SleepTime;
    public float m_SleepCount;
    public Battle_StageSkill m_StateSleepSkill;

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

    public float m_ConfusionCount;
    public Battle_StageSkill m_StateConfusionSkill;
    public float m_ConfusionAttackTime;

    public void SetFreezeTime(float time, float value) => throw new NotImplementedException();

    public void SetStoneTime(float time) => throw new NotImplementedException();

    public void SetGhostTime(float time) => throw new NotImplementedException();

    public void SetParalysisTime(float time) => throw new NotImplementedException();

    public void SetStunTime(float time) => throw new NotImplementedException();

    public void SetSleepTime(float time) => throw new NotImplementedException();

    public void SetConfusionTime(float time) => throw new NotImplementedException();

    public void ParalysisClear() => throw new NotImplementedException();

    public void SleepClear() => throw new NotImplementedException();

    public void ConfusionClear() => throw new NotImplementedException();
}
