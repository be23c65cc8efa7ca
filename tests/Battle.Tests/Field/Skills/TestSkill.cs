using Quillmoor.Records;

namespace Quillmoor.Battle.Tests;

/// <summary>Creates skills with test rows.</summary>
internal static class TestSkill
{
    /// <summary>Deals damage to all units in range at its end, unless the change alters that.</summary>
    public static Battle_StageSkill Cast(
        Battle_StageUnit caster, Vec2 from, Battle_StageUnit target, Vec2 at, float range, float speed, Action<M_SKILL_DATA> change)
    {
        var row = new M_SKILL_DATA { m_SkillName = nameof(SkillType.ATTACK_SWORD), m_FinishExecFunc = [Func(SkillExec.Damage)] };
        change(row);
        row.Setup();
        var skill = caster.m_Player.CreateSkill(SkillType.ATTACK_SWORD, caster, at, range, seFlag: false);
        skill.m_SkillData = row;
        skill.m_Pos_Start = from;
        skill.SetTarget(target, at, speed);
        return skill;
    }

    public static FuncInfo Func(SkillExec exec) => new() { name = exec.ToString() };
}
