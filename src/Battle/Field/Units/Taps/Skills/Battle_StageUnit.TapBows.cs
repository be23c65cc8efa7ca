using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Tap skills that replace the unit's attacks by other shots for a while, and those shots.</summary>
public sealed partial class Battle_StageUnit
{
    private const int ShotgunShots = 7;
    private const float ShotgunStep = 15;

    private bool TapBowShotgunExec(bool exec) => ChangeAttacks(exec, TapSkillType.TAP_SKILL_BOW_SHOTGUN, SearchRange);

    /// <summary>A unit whose attacks are already replaced keeps them.</summary>
    private bool ChangeAttacks(bool exec, TapSkillType type, float checkedRange)
    {
        if (!exec)
        {
            return CheckAreaUnit(m_Pos, checkedRange);
        }

        SetPowerUpAuraTime(m_CurrentUnitParam.m_SkillReactionTime);
        SetSpecialTapSkillAttackTime(m_CurrentUnitParam.m_SkillReactionTime, type);
        return false;
    }

    /// <summary>Runs the tap skill's attack in place of the normal one.</summary>
    private void ExecTapSkillChangeAttack()
    {
        switch (m_SpecialTapSkillAttackType)
        {
            case TapSkillType.TAP_SKILL_BOW_AND_SPEEDDOWN:
                ShootAtTarget(SkillType.EF_TAP_SKILL_BOW_AND_SPEEDDOWN);
                break;
            case TapSkillType.TAP_SKILL_BOOMERANG:
                Shoot(SkillType.EF_TAP_SKILL_BOOMERANG, (m_TargetUnit.m_Pos - m_Pos).Normalized, m_CurrentUnitParam.m_AttackRange);
                break;
            case TapSkillType.TAP_SKILL_BOW_THROUGH:
                Shoot(SkillType.EF_TAP_SKILL_BOW_THROUGH, (m_TargetUnit.m_Pos - m_Pos).Normalized, ThrowRange);
                break;
            case TapSkillType.TAP_SKILL_BOW_SHOTGUN:
                ExecTapBowShotgun();
                break;
            case TapSkillType.TAP_SKILL_CONFUSION_ATTACK:
                ShootAtTarget(SkillType.EF_TAP_SKILL_ATTACK_BOW_CONFUSION);
                m_TargetUnit = null;
                break;
        }
    }

    private void ExecTapBowShotgun()
    {
        m_BombExecCount = 0;
        for (var i = 0; i < ShotgunShots; i++)
        {
            var aside = ShotgunStep * (i - ShotgunShots / 2);
            var direction = new Vec2(0, 1).Turned(aside - m_StageUnitAnimI.GetRotate());
            Shoot(SkillType.EF_TAP_SKILL_BOW_SHOTGUN, direction, m_CurrentUnitParam.m_AttackRange);
        }
    }

    private void ShootAtTarget(SkillType type) => CastSkill(type, this, m_TargetUnit, m_TargetUnit.m_Pos, TapRange, TapThrowSpeed);

    /// <summary>Shoots past the target, by this many grid units from the unit.</summary>
    private void Shoot(SkillType type, Vec2 direction, float range)
    {
        var length = range * Measure.OneGridSize + m_TargetUnit.m_CurrentUnitParam.m_HitCollisionSize;
        CastSkill(type, this, null, m_Pos + direction * length, TapRange, TapThrowSpeed);
    }
}
