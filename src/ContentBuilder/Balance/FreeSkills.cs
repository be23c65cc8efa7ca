using Quillmoor.Records;

namespace Quillmoor.ContentBuilder;

/// <summary>Lists skills and operations that battles support but no table uses yet: available for new units.</summary>
public static class FreeSkills
{
    public static void Print(TableFiles tables, TextWriter output)
    {
        var taps = tables.Rows<M_UNIT_PARAM>(nameof(M_UNIT_PARAM)).Select(unit => unit.m_TapSkillType);
        Print("Tap skills that no unit has", Enum.GetValues<TapSkillType>().Where(type => type.DoesSomething()).Except(taps));
        var skills = tables.Rows<M_SKILL_DATA>(nameof(M_SKILL_DATA));
        skills.ForEach(skill => skill.Setup());
        var operations = skills.SelectMany(skill => skill.Functions).Select(function => function.Exec);
        Print("Operations that no skill has", Enum.GetValues<SkillExec>().Where(exec => exec.DoesSomething()).Except(operations));

        void Print<T>(string what, IEnumerable<T> free) => output.WriteLine($"{what}: {string.Join(", ", free)}.");
    }
}
