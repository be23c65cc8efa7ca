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
    private void ExecTapSkillChangeAttack(Battle_StageUnit target)
    {
        if (_specialTapSkillAttackType == TapSkillType.TAP_SKILL_BOW_SHOTGUN)
        {
            ExecTapBowShotgun(target);
        }
        else
        {
            ExecFreeTapSkillChangeAttack(target);
        }
    }

    private void ExecTapBowShotgun(Battle_StageUnit target)
    {
        _bombExecCount = 0;
        for (var i = 0; i < ShotgunShots; i++)
        {
            var aside = ShotgunStep * (i - ShotgunShots / 2);
            var direction = new Vec2(0, 1).Turned(aside - m_StageUnitAnimI.GetRotate());
            ShootPast(target, SkillType.EF_TAP_SKILL_BOW_SHOTGUN, direction, m_CurrentUnitParam.m_AttackRange);
        }
    }

    /// <summary>Shoots to a point behind the target, by this many grid units from the unit.</summary>
    private void ShootPast(Battle_StageUnit target, SkillType type, Vec2 direction, float range)
    {
        var length = range * Measure.OneGridSize + target.m_CurrentUnitParam.m_HitCollisionSize;
        CastSkill(type, this, null, m_Pos + direction * length, TapRange, TapThrowSpeed);
    }
}
