using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// The changes that a growth step makes to the values of a unit, to those of one of its skills, or to the main values of a summoned unit.
/// </summary>
/// <param name="Title">The name of the skill or the summoned unit.</param>
/// <param name="Sign">The number of the value whose icon stands beside the title.</param>
/// <param name="Before">The unit that has the values: the unit itself or the summoned one.</param>
/// <param name="Values">Only those whose text changes.</param>
public sealed record UnitChanges(string Title, int Sign, UNIT_INFO Before, UNIT_INFO After, IReadOnlyList<StatusData> Values)
{
    /// <summary>
    /// First the values listed in the unit's window, then those only listed for its tap skill or ability. Parts without changes are left
    /// out.
    /// </summary>
    public static IEnumerable<UnitChanges> Between(UNIT_INFO before, UNIT_INFO after, M_UNIT_PROFILE profile)
    {
        var listed = StatusData.ListOf(after);
        IEnumerable<UnitChanges> OfSkill(string name, string table)
        {
            var values = StatusData.MakeStatusDataList(table);
            yield return Make(
                name, values.FirstOrDefault()?.m_StatsuNo ?? 0, before, after,
                values.ExceptBy(listed.Select(value => value.m_StatsuStr), value => value.m_StatsuStr));
            if (values.Find(value => value.IsSummons) is { } summons
                && summons.FindCalled(before) is { } was
                && summons.FindCalled(after) is { } called)
            {
                yield return Make(
                    called.ParamCalc.GetName(), StatusData.SummonedUnit, was, called, StatusData.ListOf(called).Where(value => value.m_ShortDisp));
            }
        }

        return OfSkill(profile.GetTapSkill_Name(), profile.m_TapSkill_StatusTable)
            .Concat(OfSkill(profile.GetAbility01_Name(), profile.m_Ability01_StatusTable))
            .Prepend(Make("", 0, before, after, listed))
            .Where(part => part.Values.Count > 0);
    }

    /// <summary>
    /// The values that the next class increases, in the order of the growth table; only those that the unit's window lists as well.
    /// </summary>
    public static IEnumerable<StatusData> ByClass(UNIT_INFO before)
    {
        var listed = StatusData.ListOf(before);
        return StepupData.MakeStepupDataList(before.ParamCalc.m_ClassUp_StatusTable)
            .Select(growth => listed.Find(value => value.m_StatsuStr == growth.m_StatsuStr))
            .OfType<StatusData>();
    }

    private static UnitChanges Make(string title, int sign, UNIT_INFO before, UNIT_INFO after, IEnumerable<StatusData> values) => new(
        title, sign, before, after, [.. values.Where(value => Menu_Profile_UnitStatus.IsKnown(after, value)
            && Menu_Profile_UnitStatus.GetValue_String(before, value) != Menu_Profile_UnitStatus.GetValue_String(after, value))]);
}
