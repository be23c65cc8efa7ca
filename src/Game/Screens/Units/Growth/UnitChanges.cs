using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>What growing does to the values of a unit, or to those of one of its skills.</summary>
/// <param name="Title">The name of the skill.</param>
/// <param name="Values">Only what no longer reads as it did.</param>
public sealed record UnitChanges(string Title, IReadOnlyList<StatusData> Values)
{
    /// <summary>First what the unit's window lists, then what only its tap skill or its ability has; only where something changes.</summary>
    public static IEnumerable<UnitChanges> Between(UNIT_INFO before, UNIT_INFO after, M_UNIT_PROFILE profile)
    {
        var listed = StatusData.ListOf(after);
        IEnumerable<StatusData> OfSkill(string table) =>
            StatusData.MakeStatusDataList(table).ExceptBy(listed.Select(value => value.m_StatsuStr), value => value.m_StatsuStr);
        (string Title, IEnumerable<StatusData> Values)[] parts =
        [
            ("", listed),
            (profile.GetTapSkill_Name(), OfSkill(profile.m_TapSkill_StatusTable)),
            (profile.GetAbility01_Name(), OfSkill(profile.m_Ability01_StatusTable)),
        ];
        return parts
            .Select(part => new UnitChanges(part.Title, [.. part.Values.Where(value => IsChanged(before, after, value))]))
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

    private static bool IsChanged(UNIT_INFO before, UNIT_INFO after, StatusData value) =>
        after.ParamCalc.IsMember(value.m_StatsuStr)
        && Menu_Profile_UnitStatus.GetValue_String(before, value) != Menu_Profile_UnitStatus.GetValue_String(after, value);
}
