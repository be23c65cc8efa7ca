using System.Globalization;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// Labels for the text of a help balloon: a message key, or a tag such as "@ITEM@30". A tag is resolved when the balloon opens, in the
/// player's language and with what the player owns then.
/// </summary>
public static class HelpLabel
{
    /// <summary>The rules that a rank's label includes.</summary>
    [Flags]
    public enum RankTypeBitFlag
    {
        NONE = 1,
        PROMOTED = 2,
        DEMOTED = 4,
        ALL = int.MaxValue,
    }

    public static string Item(int id) => Tag("ITEM", id);

    public static string Emblem(int id) => Tag("EMBLEM", id);

    public static string Feature(int number) => Tag("FEATURE", number);

    public static string Status(int number) => Tag("STATUS", number);

    public static string Rank(int id, RankTypeBitFlag rules) => string.Create(CultureInfo.InvariantCulture, $"@RANK@{id}@{(int)rules}");

    /// <summary>The text itself. An "@" would end it, but is allowed in players' names, so a wide one takes its place.</summary>
    public static string Direct(string text) => "@DIRECT@" + text.Replace('@', '＠');

    /// <summary>What energy is for, and how much of it was bought and how much was won.</summary>
    public static string Energy(int bought, int won)
    {
        var parts = M_MESSAGE_MULTI_DICT.GetText("mesShop_EnergyIcon_Tap", bought, won);
        return Direct($"{M_ITEM_DICT.Instance.Find(ITEM_ID.ENERGY)?.GetInfo()}\n{parts}");
    }

    public static string Title(string label) => Convert(label, isTitle: true);

    public static string Info(string label) => Convert(label, isTitle: false);

    private static string Tag(string word, int number) => string.Create(CultureInfo.InvariantCulture, $"@{word}@{number}");

    private static string Convert(string label, bool isTitle)
    {
        if (string.IsNullOrEmpty(label))
        {
            return "";
        }

        if (label[0] != '@')
        {
            return M_MESSAGE_MULTI_DICT.GetText(label);
        }

        var parts = label.Split('@');
        var argument = parts.ElementAtOrDefault(2) ?? "";
        var id = Util.IntTryParseDef(argument, 0);
        return parts[1] switch
        {
            "ITEM" => M_ITEM_DICT.Instance.Find(id) is not { } item ? "" : isTitle ? ItemTitle(item) : item.GetInfo(),
            "EMBLEM" => M_EMBLEM_LIST.Instance.FindID(id) is not { } emblem ? "" : isTitle ? emblem.GetName() : emblem.GetInfo(),
            "RANK" => M_ARENA_BATTLE_LIST.Instance.FindID(id) is not { } rank ? ""
                : isTitle ? rank.GetName() : RankRules(rank, (RankTypeBitFlag)Util.IntTryParseDef(parts.ElementAtOrDefault(3) ?? "", 0)),
            "FEATURE" => M_MESSAGE_MULTI_DICT.GetText("mesCstatus_UnitType_0" + argument + (isTitle ? "" : "_help1")),
            "STATUS" => M_MESSAGE_MULTI_DICT.GetText("mesCstatus_200_" + argument.PadLeft(2, '0') + (isTitle ? "" : "_help")),
            "DIRECT" => argument,
            _ => label,
        };
    }

    private static string ItemTitle(M_ITEM item) => (int)item.GetItemType() != 0
        ? item.GetName()
        : string.Create(
            CultureInfo.InvariantCulture,
            $"{item.GetName()} ({M_MESSAGE_MULTI_DICT.GetText("mesShop_NumHave")}{AppManager.UserData.GetHaveItemNum(item.m_ItemID):D})");

    private static string RankRules(M_ARENA_BATTLE rank, RankTypeBitFlag rules)
    {
        var lines = new List<string>();
        if (rules.HasFlag(RankTypeBitFlag.PROMOTED))
        {
            lines.Add(Rule("mesRank_Rule_Promotion", rank.m_PromotedPer));
        }

        if (rules.HasFlag(RankTypeBitFlag.DEMOTED))
        {
            // Players who were promoted during the season can't be demoted in it.
            var isSafe = AppManager.UserData.m_T_ARENA_RANK.m_ImmediatePromotedFlag == 1;
            lines.Add(Rule("mesRank_Rule_Demoted", isSafe ? 0 : rank.m_DemotedPer));
        }

        return string.Join('\n', lines);
    }

    private static string Rule(string key, int percent) => M_MESSAGE_MULTI_DICT.GetText(key)
        + (percent != 0
            ? M_MESSAGE_MULTI_DICT.GetText(key + "_Ratio", percent)
            : M_MESSAGE_MULTI_DICT.GetText("mesRank_Rule_None"));
}
