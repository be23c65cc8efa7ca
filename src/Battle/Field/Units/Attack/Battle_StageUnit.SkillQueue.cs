using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>Skill objects that the unit makes, at once or when a blow lands.</summary>
public sealed partial class Battle_StageUnit
{
    /// <param name="range">Grid units.</param>
    public Battle_StageSkill CreateSkill(
        SkillType type, Battle_StageUnit unit, Battle_StageUnit targetUnit, Spot targetPos, float range, float speed)
    {
        var skill = m_Player.CreateSkill(type, unit, targetPos, range, seFlag: true);
        skill.SetTarget(targetUnit, targetPos, speed);
        return skill;
    }

    /// <param name="delay">Seconds; 0 makes the skill in this very call.</param>
    /// <param name="cancel">It is dropped when the attack is abandoned.</param>
    public void CreateSkillDelay(
        float delay,
        SkillType type,
        Battle_StageUnit unit,
        Battle_StageUnit targetUnit,
        Spot targetPos,
        float range,
        float speed,
        bool cancel) =>
        throw new NotImplementedException();

    partial void SkillDelayUpdata();
}
