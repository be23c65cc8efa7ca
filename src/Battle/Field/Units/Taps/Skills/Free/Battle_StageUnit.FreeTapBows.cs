using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>The shots with which free tap skills replace the unit's attacks.</summary>
public sealed partial class Battle_StageUnit
{
    private void ExecFreeTapSkillChangeAttack(Battle_StageUnit target)
    {
        switch (_specialTapSkillAttackType)
        {
            case TapSkillType.TAP_SKILL_BOW_AND_SPEEDDOWN:
                ShootAt(target, SkillType.EF_TAP_SKILL_BOW_AND_SPEEDDOWN);
                break;
            case TapSkillType.TAP_SKILL_BOOMERANG:
                ShootPast(target, SkillType.EF_TAP_SKILL_BOOMERANG, (target.m_Pos - m_Pos).Normalized, m_CurrentUnitParam.m_AttackRange);
                break;
            case TapSkillType.TAP_SKILL_BOW_THROUGH:
                ShootPast(target, SkillType.EF_TAP_SKILL_BOW_THROUGH, (target.m_Pos - m_Pos).Normalized, ThrowRange);
                break;
            case TapSkillType.TAP_SKILL_CONFUSION_ATTACK:
                ShootAt(target, SkillType.EF_TAP_SKILL_ATTACK_BOW_CONFUSION);
                m_TargetUnit = null;
                break;
        }
    }

    private void ShootAt(Battle_StageUnit target, SkillType type) => CastSkill(type, this, target, target.m_Pos, TapRange, TapThrowSpeed);
}
