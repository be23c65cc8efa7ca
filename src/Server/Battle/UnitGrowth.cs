using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>How far the units of a computer player have grown.</summary>
/// <param name="Level">On average.</param>
/// <param name="Classes">Above each unit's first class.</param>
public sealed record UnitGrowth(float Level, int Classes = 0, int Skill = 1)
{
    /// <summary>Raises the unit, at most to what players can reach. One that the tables no longer have stays as it is.</summary>
    public T_UNIT_DATA Apply(T_UNIT_DATA unit, int level)
    {
        if (M_UNIT_PARAM_DICT.Instance.Find(unit.m_UnitID) is not { } row)
        {
            return unit;
        }

        var steps = M_STEP_PTN_LIST.Instance;
        unit.m_Level = Math.Clamp(level, 1, steps.GetMaxStep(row.m_PTN_ID_Level));
        unit.m_ClassID = Math.Min(row.m_ClassID + Classes, steps.GetMaxStep(row.m_PTN_ID_Class));
        unit.m_Skill = row.IsSkillUp ? Math.Min(Skill, steps.GetMaxStep(row.m_PTN_ID_Skill)) : unit.m_Skill;
        return unit;
    }
}
