using System.Globalization;

namespace Quillmoor.Records;

/// <summary>One value of a unit that the screens show.</summary>
public sealed class StatusData
{
    /// <summary>The numbers of the values that describe a unit called by this one.</summary>
    public const int SummonedUnit = 46;
    public const int SummonedLevel = 47;
    private const int SummonsByTap = 99;

    public int m_StatsuNo;

    /// <summary>The member of <see cref="M_UNIT_PARAM"/> to show.</summary>
    public string m_StatsuStr = "";

    public bool m_ShortDisp;
    public bool m_SkillGroupEnable;

    /// <summary>Whether the value describes a unit that this one calls.</summary>
    public bool IsSummons => m_StatsuNo is SummonedUnit or SummonedLevel or SummonsByTap;

    /// <summary>The member with the id of the called unit: that of the tap skill, unless the value names another one.</summary>
    private string SummonedBy => m_StatsuNo != SummonsByTap && m_StatsuStr.EndsWith("SubUnitID", StringComparison.Ordinal)
        ? m_StatsuStr
        : nameof(M_UNIT_PARAM.m_TapSkillSubUnitID);

    /// <summary>The values listed in a unit's window.</summary>
    public static List<StatusData> ListOf(UNIT_INFO unit) =>
        MakeStatusDataList(M_UNIT_PTN_STATUS_LIST.Instance.FindID(unit.ParamCalc.m_StatusDispPtn)?.m_Data);

    /// <summary>The called unit that the value describes; null if there is none.</summary>
    public UNIT_INFO? FindCalled(UNIT_INFO caller) =>
        caller.ParamCalc.IsMember(SummonedBy) ? caller.CreateSubUnitInfo(SummonedBy) : null;

    public static List<StatusData> MakeStatusDataList(string? text)
    {
        var list = new List<StatusData>();
        foreach (var line in (text ?? "").Replace("\r", "").Split('\n'))
        {
            var words = line.Split(':');
            if (words.Length < 2)
            {
                continue;
            }

            if (int.TryParse(words[0], NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number))
            {
                list.Add(new StatusData { m_StatsuNo = number, m_StatsuStr = words[1], m_ShortDisp = words.Length > 2 && words[2] == "S" });
            }
            else
            {
                RecordContext.LogError($"error words.Split = {string.Join(',', words)}");
            }
        }

        return list;
    }
}
