using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;
using static Quillmoor.Records.StatusData;

namespace Quillmoor.Game;

/// <summary>A value of a unit in a list: icon, name and value. Also creates the texts of values for all other screens.</summary>
public sealed class Menu_Profile_UnitStatus : Component
{
    /// <summary>The number of a value that isn't in any column, whatever name a table gives it.</summary>
    public const int AttackPerSecond = 53;

    private const string None = "----";

    /// <summary>Marks texts that show the value against kings instead of the plain one.</summary>
    private const string KingMark = "KP{0:";

    /// <summary>Stand for the unit's skills where other values have the name of a member.</summary>
    public const string TapSkill = "tap";
    public const string Ability = "ability";

    public Picture m_Icon;

    /// <summary>Skills don't have one.</summary>
    public Label? m_Value;

    /// <summary>Small rows don't have one.</summary>
    public Label? m_Title;

    private static string Unknown => RecordContext.Localized("表示未対応", "Can't be shown yet");

    private static string Unchanged => RecordContext.Localized("変化なし", "No change");

    private static string NoMember => RecordContext.Localized("←変数が見つかりません", "← no such value");

    private static string MustNotChange => RecordContext.Localized("変化するとまずいデータじゃない", "This must not change");

    public void Setup(UNIT_INFO unit, StatusData status)
    {
        Node.Name = status.m_StatsuStr;
        m_Icon.Sprite = AppManager.Resource.GetResAtlasSpr(eAtlas.UNIT_ICON_STATUS, status.m_StatsuNo);
        if (m_Title.IsAlive())
        {
            m_Title.Text = GetTitle_String(unit, status);
        }

        Node.Find<PresetHelpWindow>()?.SetStatusMessage(status.m_StatsuNo);
        if (m_Value.IsAlive())
        {
            m_Value.Text = GetValue_String(unit, status);
        }
    }

    public static bool IsKnown(UNIT_INFO unit, StatusData status) =>
        status.m_StatsuNo == AttackPerSecond || unit.ParamCalc.IsMember(status.m_StatsuStr);

    /// <summary>The value as it is listed among those that grow: what grows about a summoned unit is its level.</summary>
    public static StatusData Growing(StatusData status) =>
        status.m_StatsuNo == SummonedUnit ? new StatusData { m_StatsuNo = SummonedLevel, m_StatsuStr = status.m_StatsuStr } : status;

    /// <summary>Unknown values are shown by their column's name, which helps to find mistakes in the table.</summary>
    public static string GetTitle_String(UNIT_INFO unit, StatusData status) => status.m_StatsuStr switch
    {
        TapSkill => unit.ParamCalc.GetTapSkillShortInfo() is { Length: > 0 } info ? info
            : RecordContext.Localized("タップスキルの短い説明が設定されていません", "This tap skill has no short text yet"),
        Ability => unit.ParamCalc.GetAbilityShortInfo() is { Length: > 0 } info ? info
            : RecordContext.Localized("アビリティの短い説明が設定されていません", "This ability has no short text yet"),
        _ when IsKnown(unit, status) => M_MESSAGE_MULTI_DICT.GetText(Key("mesCstatus_200_", status.m_StatsuNo)),
        _ => status.m_StatsuStr,
    };

    /// <summary>The text for a unit's current value.</summary>
    public static string GetValue_String(UNIT_INFO unit, StatusData status)
    {
        var row = unit.ParamCalc;
        if (!IsKnown(unit, status))
        {
            return NoMember;
        }

        var form = FormOf(status);
        return GetNumber(unit, status) is { } number ? Fill(form, number) : form switch
        {
            "speed" => GetSpeed_String(row.GetMemberValue_Float(status.m_StatsuStr)),
            "target" => GetAttackType_String(row.GetMemberValue_Int(status.m_StatsuStr)),
            "st" => GetST_String(row.GetMemberValue_Int(status.m_StatsuStr)),
            "rg" => GetRG_String(row.GetMemberValue_Int(status.m_StatsuStr)),
            "secPow" => Text((int)unit.AttackSec) + "/sec",
            _ => Unknown,
        };
    }

    /// <summary>The text for a value in the middle of a change. Values that are words change at once.</summary>
    /// <param name="way">Progress of the change, from 0 to 1.</param>
    public static string GetValue_String(UNIT_INFO before, UNIT_INFO after, StatusData status, float way) =>
        (GetNumber(before, status), GetNumber(after, status)) switch
        {
            (int old, int now) => Fill(FormOf(status), old + (int)((now - old) * way)),
            (float old, float now) => Fill(FormOf(status), float.Lerp(old, now, way)),
            _ => GetValue_String(after, status),
        };

    /// <summary>The text for the difference between two states of a unit.</summary>
    public static string GetPlus_String(UNIT_INFO before, UNIT_INFO after, StatusData status)
    {
        var form = FormOf(status);
        return (GetNumber(before, status), GetNumber(after, status)) switch
        {
            (int old, int now) => old == now ? Unchanged : Fill((now > old ? "+" : "") + form, now - old),
            (float old, float now) => old == now ? Unchanged : Fill((now > old ? "+" : "") + form, now - old),
            _ => form is "speed" or "target" or "st" or "secPow" ? MustNotChange : Unknown,
        };
    }

    public static string GetSpeed_String(float speed) =>
        M_MESSAGE_MULTI_DICT.GetText(Key("mesCstatus_speed_", speed switch { >= 2.35f => 0, >= 1.5f => 1, >= 1 => 2, _ => 3 }));

    public static string GetAttackType_String(int type) =>
        type is >= 0 and <= (int)AttackType.HEAL ? M_MESSAGE_MULTI_DICT.GetText(Key("mesCstatus_target_", type)) : "????";

    public static string GetST_String(int bits) => BitNames("mesCstatus_st_", bits, [1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12]);

    public static string GetRG_String(int bits) => BitNames("mesCstatus_rg_", bits, [4, 1, 3, 2, 5], [3, 0, 4, 1, 2]);

    public static bool CheckTapSkill(M_UNIT_PROFILE profile) => profile.m_TapSkill_StatusTable != "";

    public static bool CheckAbility(M_UNIT_PROFILE profile) => profile.m_Ability01_StatusTable != "";

    /// <summary>Summoned units are always shown by their level alone, whatever text a server has for them.</summary>
    private static string FormOf(StatusData status) => status.m_StatsuNo is SummonedUnit or SummonedLevel
        ? "{0:D}"
        : M_MESSAGE_MULTI_DICT.GetText(Key("mesCstatus_201_", status.m_StatsuNo)).Replace(KingMark, "{0:", StringComparison.Ordinal);

    /// <summary>A value that is shown as a number, int or float; null for those shown as words.</summary>
    private static object? GetNumber(UNIT_INFO unit, StatusData status)
    {
        var form = M_MESSAGE_MULTI_DICT.GetText(Key("mesCstatus_201_", status.m_StatsuNo));
        var row = unit.ParamCalc;
        var rate = form.Contains(KingMark, StringComparison.Ordinal)
            ? M_COMPATIBILITY_DICT.Instance.GetFeatureCompatibilityRate((int)row.m_Feature, (int)FeatureType.NONE) * KingRate(unit)
            : 1;
        return status.m_StatsuNo switch
        {
            SummonedUnit or SummonedLevel => (object)SummonLevel(unit, status),
            AttackPerSecond => (int)unit.AttackSec,
            _ when form.Contains("{0:D", StringComparison.Ordinal) =>
                (int)(rate * row.GetMemberValue_Int(status.m_StatsuStr)),
            _ when form.Contains("{0:F", StringComparison.Ordinal) || form.Contains("{0:P", StringComparison.Ordinal) =>
                rate * row.GetMemberValue_Float(status.m_StatsuStr),
            _ => null,
        };
    }

    private static int SummonLevel(UNIT_INFO unit, StatusData status) => status.m_StatsuStr == nameof(M_UNIT_PARAM.m_TapSkillSubUnitLevel)
        ? unit.ParamBase.CalcTapSkillSubUnitLevel(unit.Data)
        : unit.Level;

    private static float KingRate(UNIT_INFO unit) => M_COMPATIBILITY_DICT.Instance.GetUnitCompatibilityRate(unit.ID, 1);

    /// <summary>The names of all set bits, in the given order; if all are set, a single name for all of them.</summary>
    private static string BitNames(string key, int bits, int[] names, int[]? order = null)
    {
        order ??= [.. Enumerable.Range(0, names.Length)];
        var set = order.Select((bit, i) => (IsSet: (bits & (1 << bit)) != 0, Name: names[i])).Where(entry => entry.IsSet).ToArray();
        return set.Length == 0 ? None
            : set.Length == names.Length ? M_MESSAGE_MULTI_DICT.GetText(Key(key, 0))
            : string.Join(',', set.Select(entry => M_MESSAGE_MULTI_DICT.GetText(Key(key, entry.Name))));
    }

    private static string Key(string key, int number) => string.Create(CultureInfo.InvariantCulture, $"{key}{number:D2}");

    private static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);

    private static string Fill(string form, object value) => TextFormat.Fill(form, value);
}
