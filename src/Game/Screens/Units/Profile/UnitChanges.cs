using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>What a player is told when a unit has grown.</summary>
public static class UnitChanges
{
    /// <summary>Of everything that the unit's window lists and that its skill has: what no longer reads as it did, each value once.</summary>
    public static IEnumerable<StatusData> Between(UNIT_INFO before, UNIT_INFO after, M_UNIT_PROFILE profile) =>
        StatusData.ListOf(after)
            .Concat(StatusData.MakeStatusDataList(profile.m_TapSkill_StatusTable))
            .Where(value => after.ParamCalc.IsMember(value.m_StatsuStr))
            .Where(value => Menu_Profile_UnitStatus.GetValue_String(before, value) != Menu_Profile_UnitStatus.GetValue_String(after, value))
            .DistinctBy(value => value.m_StatsuNo);

    /// <summary>What the next class adds to, in the order of the growth table; only what the unit's window lists as well.</summary>
    public static IEnumerable<StatusData> ByClass(UNIT_INFO before)
    {
        var listed = StatusData.ListOf(before);
        return StepupData.MakeStepupDataList(before.ParamCalc.m_ClassUp_StatusTable)
            .Select(growth => listed.Find(value => value.m_StatsuStr == growth.m_StatsuStr))
            .OfType<StatusData>();
    }
}
