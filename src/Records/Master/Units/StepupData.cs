using System.Globalization;

namespace Quillmoor.Records;

/// <summary>One line of a growth table, such as "*:2:1.1:m_AttackPower": a tenth more attack power every second level.</summary>
public sealed class StepupData
{
    public enum eUpType
    {
        Ratio = 0,
        Addition = 1,
        Subtraction = 2
    }

    public eUpType m_Type;

    /// <summary>Number of steps between two changes of the value; 0 = never changes; a negative number reverses the change.</summary>
    public int m_StepLevel;

    public float m_StepValue;

    /// <summary>The member of <see cref="M_UNIT_PARAM"/> that changes.</summary>
    public string m_StatsuStr = "";

    public static List<StepupData> MakeStepupDataList(string? table)
    {
        var lines = new List<StepupData>();
        foreach (var line in (table ?? "").Replace("\r", "").Split('\n'))
        {
            var words = line.Split(':');
            if (words.Length != 4)
            {
                continue;
            }

            if (!int.TryParse(words[1], NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var stepLevel)
                || !float.TryParse(words[2], NumberStyles.Float, CultureInfo.InvariantCulture, out var stepValue))
            {
                RecordContext.LogError($"error words.Split = {string.Join(',', words)}");
                continue;
            }

            lines.Add(new StepupData
            {
                m_Type = words[0] switch
                {
                    "+" => eUpType.Addition,
                    "-" => eUpType.Subtraction,
                    _ => eUpType.Ratio
                },
                m_StepLevel = stepLevel,
                m_StepValue = stepValue,
                m_StatsuStr = words[3]
            });
        }

        return lines;
    }

    public static void CalcUpdate_UnitParam_FromClass(M_UNIT_PARAM row, int steps) =>
        CalcUpdate_UnitParam(row, steps, row.m_ClassUp_StatusTable);

    public static void CalcUpdate_UnitParam_FromLevel(M_UNIT_PARAM row, int level) =>
        CalcUpdate_UnitParam(row, level - 1, row.m_LevelUp_StatusTable);

    public static void CalcUpdate_UnitParam_FromSkill(M_UNIT_PARAM row, int skill) =>
        CalcUpdate_UnitParam(row, skill - 1, row.m_SkillUp_StatusTable);

    /// <summary>Applies a number of steps to the row; each line starts from the result of the lines before it.</summary>
    public static void CalcUpdate_UnitParam(M_UNIT_PARAM row, int steps, string table)
    {
        if (steps == 0 || table == "")
        {
            return;
        }

        if (steps < 0)
        {
            RecordContext.Log($"UnitID={row.m_UnitID}");
        }

        foreach (var line in MakeStepupDataList(table))
        {
            line.CalcUpdate(row, steps);
        }
    }

    public void CalcUpdate(M_UNIT_PARAM row, int steps)
    {
        // Reading and writing the value would round it: units' ids can be too long for a float.
        if (TimesIn(steps) == 0)
        {
            return;
        }

        if (row.IsMemberType_Float(m_StatsuStr))
        {
            row.SetMemberValue(m_StatsuStr, CalcValue(steps, row.GetMemberValue_Float(m_StatsuStr)));
        }
        else if (row.IsMemberType_Int(m_StatsuStr))
        {
            row.SetMemberValue(m_StatsuStr, CalcInt32(row, steps));
        }
    }

    public int CalcInt32(M_UNIT_PARAM row, int steps) => (int)MathF.Floor(CalcValue(steps, row.GetMemberValue_Float(m_StatsuStr)));

    public float CalcValue(int steps, float value)
    {
        var times = TimesIn(steps);
        return m_Type switch
        {
            eUpType.Ratio => value * Power(m_StepValue, times),
            eUpType.Addition => value + m_StepValue * times,
            _ => value - m_StepValue * times
        };
    }

    private int TimesIn(int steps) => m_StepLevel == 0 ? 0 : steps / m_StepLevel;

    // The library's power function differs in the last digit between systems, but players on both sides must get the same unit.
    private static float Power(float value, int exponent)
    {
        var result = 1.0;
        for (var i = Math.Abs(exponent); i > 0; i--)
        {
            result *= value;
        }

        return (float)(exponent < 0 ? 1.0 / result : result);
    }
}
