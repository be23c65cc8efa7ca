using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Operations that deal damage.</summary>
public sealed partial class Battle_StageSkill
{
    private const string TapHitEffect = "tap_hit_impact01a";

    /// <summary>Takes a share of the unit's hit points, which fly to the caster.</summary>
    private void Drain(Battle_StageUnit unit)
    {
        var damage = unit.m_HpNow * _commonReactionValue;
        unit.SetDamage(damage, HitFlags.Ordinary, m_StageUnit, m_StageUnitID);
        unit.SetNockBack(m_StageUnit.m_Pos, _commonAttackKnockBackPower);
        var drain = m_StageUnit.m_Player.CreateSkill(
            SkillType.EF_DRAIN, unit, m_StageUnit.m_Pos, _commonAttackDamageRange, seFlag: true);
        drain._drainValue = damage;
        drain.SetTarget(m_StageUnit, m_StageUnit.m_Pos, _commonAttackThrowSpeed);
        drain.Release();
    }

    /// <summary>Takes a share of the unit's hit points, but never kills it.</summary>
    private void HurtAndConfuse(Battle_StageUnit unit)
    {
        if (!unit.Resists(ResistanceAttr.CONFUSION))
        {
            var damage = MathF.Min(unit.m_HpNow * _commonReactionValue, unit.m_HpNow - 1);
            unit.SetDamage(damage, HitFlags.Ordinary, m_StageUnit, m_StageUnitID);
            unit.SetConfusionTime(_commonReactionTime);
        }
    }

    private void Hit(Battle_StageUnit unit, int attack, HitFlags flags = HitFlags.Ordinary, bool throwsBack = true)
    {
        float damage = CalcDamage(attack, unit);
        if (m_SkillData.m_SpecialValue && unit.IsSpecialUnit)
        {
            damage *= _commonReactionValue;
        }

        unit.SetDamage(damage, flags, m_StageUnit, m_StageUnitID);
        if (m_StageUnit.m_TapAttackAndNockBackFlg)
        {
            ReleaseNockBack(unit);
        }
        else if (throwsBack)
        {
            unit.SetNockBack(m_StageUnit.m_Pos, _commonAttackKnockBackPower);
        }

        if (m_SkillData.m_eSkillMode == eSkillMode.NORMAL)
        {
            unit.SetSubSkill(m_StageUnit);
        }
    }

    /// <summary>Runs the hit that a tap has charged.</summary>
    private void ReleaseNockBack(Battle_StageUnit unit)
    {
        m_StageUnit.PlaySE(m_StageUnit.m_StageUnitAnimI.GetSkillSE((int)eSkillMode.TAP, (int)eSkillSE.LANDING));
        m_StageUnit.CreateEffectOneShot(TapHitEffect, unit.GetPosBody());
        unit.SetNockBack(m_StageUnit.m_Pos, CasterRow.m_TapSkillAttackNockBackPower);
        m_StageUnit.TapAttackAndNockBackClear();
    }
}
