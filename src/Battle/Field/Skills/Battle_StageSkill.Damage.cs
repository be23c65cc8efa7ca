using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>The damage of the skill's hits. The result is truncated after every factor.</summary>
public sealed partial class Battle_StageSkill
{
    private const float ReflectionRate = 1.5f;

    private bool IsCasterTransformed => CasterRow.m_UnitID != m_StageUnitID;

    private int GetAttackPower()
    {
        var usesTapSkill = m_StageUnit.m_TapAttackAndNockBackFlg || m_SkillData.m_eSkillMode == eSkillMode.TAP;
        var attack = IsCasterTransformed ? m_MasterAttack
            : usesTapSkill ? BattleMath.ToInt(CasterRow.m_TapSkillDamageValue)
            : m_StageUnit.m_UnitInfo.Attack;
        return m_StageUnit.m_ConfusionTime > 0 ? BattleMath.ToInt(Context.Tuning.m_ConfusionAdjust * attack) : attack;
    }

    /// <summary>Consumes the caster's charge for its next hit, so it must not be called for a preview.</summary>
    private int CalcDamage(int baseAttack, Battle_StageUnit target)
    {
        var rate = GetFeatureRate(target) * GetUnitAttribute(target);
        if (m_StageUnit.m_RushAttackFlag)
        {
            rate *= CasterRow.m_SecondAttackReactionValue;
            m_StageUnit.m_RushAttackFlag = false;
            m_StageUnit.AwaitNextRush();
        }

        rate *= _isReflected ? ReflectionRate : 1;
        var damage = BattleMath.ToInt(rate * baseAttack);
        damage = BattleMath.ToInt(m_StageUnit.AttackPowerUpFactor * damage);
        damage = BattleMath.ToInt(m_StageUnit.AttackPowerDownFactor * damage);
        damage = BattleMath.ToInt(GetRepeatedAttackRate() * damage);
        damage = BattleMath.ToInt(m_StageUnit.m_PowerupAdj * damage);
        damage = ReleaseCharge(damage, target);
        damage = Defend(damage, target);
        Context.Show.DamageCalculated(m_StageUnit, target, damage);
        return damage;
    }

    private float GetFeatureRate(Battle_StageUnit target)
    {
        var attacker = (int)(IsCasterTransformed ? m_MasterUnitParam : CasterRow).m_Feature;
        var defender = (int)target.m_CurrentUnitParam.m_Feature;
        return m_SkillData.m_eSkillMode == eSkillMode.TAP
            ? M_COMPATIBILITY_DICT.Instance.GetTapFeatureCompatibilityRate(attacker, defender)
            : M_COMPATIBILITY_DICT.Instance.GetFeatureCompatibilityRate(attacker, defender);
    }

    private float GetUnitAttribute(Battle_StageUnit target)
    {
        var id = GetAttributeCheckID(target);
        return m_StageUnit.IsAlive() ? m_StageUnit.GetUnitAttribute(id) : m_UnitAttribute.GetValueOrDefault(id, 1);
    }

    private static int GetAttributeCheckID(Battle_StageUnit unit) =>
        unit.m_CurrentUnitParam.m_UnitID is Battle_StageUnit.RootMissileID or Battle_StageUnit.PizferMissileID
            ? unit.m_CurrentUnitParam.m_UnitID
            : unit.m_UnitInfo.RootUnitID;

    /// <summary>Some units deal more damage with every attack on the same target.</summary>
    private float GetRepeatedAttackRate()
    {
        if (CasterRow.m_SubSkillType != SubSkillType.EF_SUBATTACK_ADDDAMAGE && m_StageUnit.m_AddDamageTime <= 0)
        {
            return 1;
        }

        var count = Math.Min(m_StageUnit.m_OldAttackCount, BattleMath.ToInt(CasterRow.m_SubSkillThreshold));
        return CasterRow.m_SubSkillReactionValue * count + 1;
    }

    private int ReleaseCharge(int damage, Battle_StageUnit target)
    {
        var power = m_StageUnit.m_AttackInvinciblePower;
        if (power == 1)
        {
            return damage;
        }

        m_StageUnit.m_AttackInvinciblePower = 1;
        m_StageUnit.CreateEffectOneShot(TapHitEffect, target.GetPosBody());
        _commonAttackKnockBackPower = CasterRow.m_TapSkillAttackNockBackPower;
        m_StageUnit.AttackPowerUpClear();
        return BattleMath.ToInt(power * damage);
    }

    private int Defend(int damage, Battle_StageUnit target)
    {
        damage = target.m_GuardDefenceTime > 0 ? BattleMath.ToInt(target.m_GuardDefenceValue * damage) : damage;
        damage = target.m_DefenceUpTime > 0 ? BattleMath.ToInt(target.m_DefenceUpValue * damage) : damage;
        damage = target.m_AvoidanceTime > 0 ? 0 : damage;
        return m_SkillData.m_ItemSkill && target.m_ItemAttackDownTime > 0
            ? BattleMath.ToInt(target.m_ItemAttackDownValue + damage)
            : damage;
    }
}
