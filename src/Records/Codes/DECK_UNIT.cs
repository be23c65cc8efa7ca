using System.Globalization;

namespace Quillmoor.Records;

/// <summary>One unit of a deck text: "110001,3,25,4" for unit id, class, level and skill level.</summary>
public sealed class DECK_UNIT
{
    public int m_UnitID;
    public int m_ClassID;
    public int m_Level;
    public int m_Skill;

    public string ToJson() => string.Create(CultureInfo.InvariantCulture, $"{m_UnitID:D},{m_ClassID:D},{m_Level:D},{m_Skill:D}");

    /// <summary>Returns false and changes nothing when the text doesn't begin with four numbers.</summary>
    public bool FromJson(string text)
    {
        var parts = text.Split(',');
        if (parts.Length < 4
            || !TryParse(parts[0], out var unit) || !TryParse(parts[1], out var unitClass)
            || !TryParse(parts[2], out var level) || !TryParse(parts[3], out var skill))
        {
            return false;
        }

        (m_UnitID, m_ClassID, m_Level, m_Skill) = (unit, unitClass, level, skill);
        return true;
    }

    private static bool TryParse(string text, out int number) =>
        int.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out number);
}
