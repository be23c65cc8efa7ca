using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// What growing does to the values of a unit, to those of one of its skills, or to the main ones of somebody whom a skill calls.
/// </summary>
/// <param name="Title">The name of the skill, or of who is called.</param>
/// <param name="Before">Has the values: the unit itself, or who is called.</param>
/// <param name="Values">Only what no longer reads as it did.</param>
public sealed record UnitChanges(string Title, UNIT_INFO Before, UNIT_INFO After, IReadOnlyList<StatusData> Values)
{
    /// <summary>
    /// First what the unit's window lists, then what only its tap skill or its ability has; only where something changes.
    /// </summary>
    public static IEnumerable<UnitChanges> Between(UNIT_INFO before, UNIT_INFO after, M_UNIT_PROFILE profile)
    {
        var listed = StatusData.ListOf(after);
        IEnumerable<UnitChanges> OfSkill(string name, string table)
        {
            var values = StatusData.MakeStatusDataList(table);
            yield return Make(name, before, after, values.ExceptBy(listed.Select(value => value.m_StatsuStr), value => value.m_StatsuStr));
            if (values.Find(value => value.IsSummons) is { } summons)
            {
                var (was, called) = (before.CreateSubUnitInfo(summons.SummonedBy), after.CreateSubUnitInfo(summons.SummonedBy));
                yield return Make(called.ParamCalc.GetName(), was, called, StatusData.ListOf(called).Where(value => value.m_ShortDisp));
            }
        }

        return OfSkill(profile.GetTapSkill_Name(), profile.m_TapSkill_StatusTable)
            .Concat(OfSkill(profile.GetAbility01_Name(), profile.m_Ability01_StatusTable))
            .Prepend(Make("", before, after, listed))
            .Where(part => part.Values.Count > 0);
    }

    /// <summary>What the next class adds to, in the order of the growth table; only what the unit's window lists as well.</summary>
    public static IEnumerable<StatusData> ByClass(UNIT_INFO before)
    {
        var listed = StatusData.ListOf(before);
        return StepupData.MakeStepupDataList(before.ParamCalc.m_ClassUp_StatusTable)
            .Select(growth => listed.Find(value => value.m_StatsuStr == growth.m_StatsuStr))
            .OfType<StatusData>();
    }

    private static UnitChanges Make(string title, UNIT_INFO before, UNIT_INFO after, IEnumerable<StatusData> values) => new(
        title, before, after, [.. values.Where(value => after.ParamCalc.IsMember(value.m_StatsuStr)
            && Menu_Profile_UnitStatus.GetValue_String(before, value) != Menu_Profile_UnitStatus.GetValue_String(after, value))]);
}
