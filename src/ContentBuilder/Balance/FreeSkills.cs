using Quillmoor.Records;

namespace Quillmoor.ContentBuilder;

/// <summary>Lists skills and operations that battles support but no table uses yet: available for new units.</summary>
public static class FreeSkills
{
    public static void Print(TableFiles tables, TextWriter output)
    {
        MasterTables.Load(tables.Tables);
        var units = M_UNIT_PARAM_DICT.Instance.GetDictionary().Values;
        var taps = Enum.GetValues<TapSkillType>().Where(type => type.DoesSomething()).Except(units.Select(unit => unit.m_TapSkillType))
            .ToLookup(type => IsReady(type));
        Print("Tap skills that no unit has", taps[true]);
        Print("Others that first need a row in M_SKILL_DATA", taps[false]);
        var skills = tables.Rows<M_SKILL_DATA>(nameof(M_SKILL_DATA));
        skills.ForEach(skill => skill.Setup());
        var operations = skills.SelectMany(skill => skill.Functions).Select(function => function.Exec);
        Print("Operations that no skill has", Enum.GetValues<SkillExec>().Where(exec => exec.DoesSomething()).Except(operations));

        // Tried with a unit that has others to call.
        bool IsReady(TapSkillType type)
        {
            var row = units.First(unit => unit.m_TapSkillSubUnitID != 0).Clone();
            row.m_TapSkillType = type;
            return SkillTrial.FindUnknownSkills(row, units.First(unit => unit.IsKing)).Count == 0;
        }

        void Print<T>(string what, IEnumerable<T> free) => output.WriteLine($"{what}: {string.Join(", ", free)}.");
    }
}
