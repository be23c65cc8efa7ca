namespace Quillmoor.Battle;

/// <summary>Harm and healing that come again and again.</summary>
public sealed partial class Battle_StageUnit
{
    public float m_PoisonTime;
    public float m_PoisonCount;
    public float m_PoisonTiming = 1;
    public float m_PoisonValue = 50;
    public Battle_StageUnit m_PoisonUnit;
    public Battle_StageSkill m_StatePoisonSkill;

    public float m_ContinuationDamageTime;
    public float m_ContinuationDamageCount;
    public float m_ContinuationDamageTiming = 1;
    public float m_ContinuationDamageValue = 50;
    public Battle_StageUnit m_ContinuationDamageUnit;

    public float m_KamaitachiTime;
    public float m_KamaitachiCount;
    public float m_KamaitachiTiming = 1;
    public float m_KamaitachiValue = 50;
    public Battle_StageUnit m_KamaitachiUnit;

    public float m_HealTime;
    public float m_HealCount;
    public float m_HealTiming;
    public float m_HealValue;

    /// <param name="timing">Seconds between two hits; 0 is one hit at once.</param>
    public void SetPoisonTime(float time, float timing, float value, Battle_StageUnit attacker) => throw new NotImplementedException();

    public void SetContinuationDamageTime(float time, float timing, float value, Battle_StageUnit attacker) =>
        throw new NotImplementedException();

    public void SetHealTime(float time, float timing, float value) => throw new NotImplementedException();

    public void PoisonClear() => throw new NotImplementedException();

    public void HealClear() => throw new NotImplementedException();
}
