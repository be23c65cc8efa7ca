using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Periodic damage and healing.</summary>
public sealed partial class Battle_StageUnit
{
    private const string HealEffect = "siga_heal_receive01a";

    private PeriodicEffect _poison;
    private PeriodicEffect _continuationDamage;
    private PeriodicEffect _heal;
    private Battle_StageSkill? _statePoisonSkill;

    public float m_PoisonTime => _poison.Time;

    public Battle_StageUnit? m_PoisonUnit => _poison.Attacker;

    public float m_ContinuationDamageTime => _continuationDamage.Time;

    public float m_HealTime => _heal.Time;

    /// <param name="timing">Seconds between two hits; 0 for a single immediate hit.</param>
    public void SetPoisonTime(float time, float timing, float value, Battle_StageUnit attacker)
    {
        if (!Refuses(m_PoisonTime) && !Resists(ResistanceAttr.POISON))
        {
            StartHarm(ref _poison, time, timing, value, attacker);
            StartAura(ref _statePoisonSkill, SkillType.EF_STATE_POISON, m_CurrentUnitParam.m_AttackDamageRange);
        }
    }

    public void PoisonClear()
    {
        _poison.Clear();
        EndAura(ref _statePoisonSkill);
    }

    /// <inheritdoc cref="SetPoisonTime"/>
    public void SetContinuationDamageTime(float time, float timing, float value, Battle_StageUnit attacker)
    {
        if (!Refuses(m_ContinuationDamageTime))
        {
            StartHarm(ref _continuationDamage, time, timing, value, attacker);
        }
    }

    /// <param name="timing">Seconds before each heal; 0 for a single immediate heal.</param>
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

        _heal.Start(time, timing, timing, value, null);
    }

    public void HealClear() => _heal.Clear();

    /// <summary>Applies damage without an attack.</summary>
    private void HitBy(Battle_StageUnit? attacker, float damage) =>
        SetDamage(damage, HitFlags.Ordinary, attacker, attacker.IsAlive() ? attacker.m_CurrentUnitParam.m_UnitID : 0);

    private void ReceiveHeal(float heal)
    {
        CreateEffectOneShot(HealEffect, m_Pos);
        SetHeal(heal);
    }

    private void StartHarm(ref PeriodicEffect harm, float time, float timing, float value, Battle_StageUnit attacker)
    {
        if (timing == 0)
        {
            HitBy(attacker, value);
        }

        harm.Start(time, timing, 0, value, attacker);
    }

    private void PoisonUpdate()
    {
        UpdateHarm(ref _poison);
        if (m_PoisonTime <= 0)
        {
            EndAura(ref _statePoisonSkill);
        }
    }

    private void UpdateHarm(ref PeriodicEffect harm)
    {
        if (harm.Tick())
        {
            HitBy(harm.Attacker, harm.Value);
        }
    }

    private void HealUpdate()
    {
        if (_heal.Tick())
        {
            ReceiveHeal(_heal.Value);
        }
    }
}
