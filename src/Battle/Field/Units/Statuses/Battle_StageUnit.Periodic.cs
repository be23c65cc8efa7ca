using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Harm and healing that come again and again.</summary>
public sealed partial class Battle_StageUnit
{
    private const string HealEffect = "siga_heal_receive01a";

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
    public void SetPoisonTime(float time, float timing, float value, Battle_StageUnit attacker)
    {
        if (Refuses(m_PoisonTime) || Resists(ResistanceAttr.POISON))
        {
            return;
        }

        HitAtOnce(timing, value, attacker);
        m_PoisonTime = time;
        m_PoisonCount = 0;
        m_PoisonTiming = timing;
        m_PoisonValue = value;
        m_PoisonUnit = attacker;
        StartAura(ref m_StatePoisonSkill, SkillType.EF_STATE_POISON, m_CurrentUnitParam.m_AttackDamageRange);
    }

    public void PoisonClear()
    {
        m_PoisonTime = 0;
        EndAura(ref m_StatePoisonSkill);
    }

    /// <inheritdoc cref="SetPoisonTime"/>
    public void SetContinuationDamageTime(float time, float timing, float value, Battle_StageUnit attacker)
    {
        if (Refuses(m_ContinuationDamageTime))
        {
            return;
        }

        HitAtOnce(timing, value, attacker);
        m_ContinuationDamageTime = time;
        m_ContinuationDamageCount = 0;
        m_ContinuationDamageTiming = timing;
        m_ContinuationDamageValue = value;
        m_ContinuationDamageUnit = attacker;
    }

    /// <param name="timing">Seconds before each heal; 0 is one heal at once.</param>
    public void SetHealTime(float time, float timing, float value)
    {
        if (Refuses(m_HealTime))
        {
            return;
        }

        if (timing == 0)
        {
            ReceiveHeal(value);
        }

        m_HealTime = time;
        m_HealCount = m_HealTiming = timing;
        m_HealValue = value;
    }

    public void HealClear() => m_HealTime = 0;

    /// <summary>Harm that reaches the unit without a blow.</summary>
    private void HitBy(Battle_StageUnit attacker, float damage) =>
        SetDamage(damage, HitFlags.Ordinary, attacker, attacker.IsAlive() ? attacker.m_CurrentUnitParam.m_UnitID : 0);

    private void ReceiveHeal(float heal)
    {
        CreateEffectOneShot(HealEffect, m_Pos);
        SetHeal(heal);
    }

    private void HitAtOnce(float timing, float damage, Battle_StageUnit attacker)
    {
        if (timing == 0)
        {
            HitBy(attacker, damage);
        }
    }

    private void PoisonUpdate()
    {
        if (HasHit(ref m_PoisonTime, ref m_PoisonCount, m_PoisonTiming))
        {
            HitBy(m_PoisonUnit, m_PoisonValue);
        }

        if (m_PoisonTime < 0)
        {
            PoisonClear();
        }
    }

    private void ContinuationDamageUpdate()
    {
        if (HasHit(ref m_ContinuationDamageTime, ref m_ContinuationDamageCount, m_ContinuationDamageTiming))
        {
            HitBy(m_ContinuationDamageUnit, m_ContinuationDamageValue);
        }

        m_ContinuationDamageTime = MathF.Max(m_ContinuationDamageTime, 0);
    }

    private void KamaitachiUpdate()
    {
        if (HasHit(ref m_KamaitachiTime, ref m_KamaitachiCount, m_KamaitachiTiming))
        {
            HitBy(m_KamaitachiUnit, m_KamaitachiValue);
        }

        m_KamaitachiTime = MathF.Max(m_KamaitachiTime, 0);
    }

    private void HealUpdate()
    {
        if (HasHit(ref m_HealTime, ref m_HealCount, m_HealTiming))
        {
            ReceiveHeal(m_HealValue);
        }

        m_HealTime = MathF.Max(m_HealTime, 0);
    }

    /// <summary>Takes a tick off both times; true when the next hit is due.</summary>
    private static bool HasHit(ref float time, ref float count, float timing)
    {
        if (time <= 0)
        {
            return false;
        }

        time -= Measure.FixedDeltaTime;
        count -= Measure.FixedDeltaTime;
        if (count > 0 || timing == 0)
        {
            return false;
        }

        count = timing;
        return true;
    }
}
