namespace Quillmoor.Records;

/// <summary>
/// The texts for players, looked up by label when they are shown. One table is shipped with the game, so that there are texts before the
/// server has answered; the other comes from the server and takes precedence. What neither has comes from <see cref="Spare"/>.
/// </summary>
public sealed partial class M_MESSAGE_MULTI_DICT(string table) : MasterDict<string, M_MESSAGE_MULTI>(table, "m_Label")
{
    public static M_MESSAGE_MULTI_DICT System { get; } = new("Message/M_MESSAGE_SYSTEM");

    public static M_MESSAGE_MULTI_DICT UI { get; } = new("M_MESSAGE_UI");

    /// <summary>The texts of this version's screens, also shipped with the game: another's server may not know them all.</summary>
    public static M_MESSAGE_MULTI_DICT Spare { get; } = new("Message/M_MESSAGE_UI");

    public static string GetText(string label) => TryGetText(label) ?? "unknown:" + label;

    /// <summary>The same, but null for an unknown label.</summary>
    public static string? TryGetText(string label) => (UI.Find(label) ?? System.Find(label) ?? Spare.Find(label))?.GetText();

    /// <summary>The same with values in place of {0}, {1} …</summary>
    public static string GetText(string label, params object?[] values) => TextFormat.Fill(GetText(label), values);

    /// <summary>Whether there is an optional text. That is for the server to decide, so spare ones don't count.</summary>
    public static bool IsText(string label) => System.IsID(label) || UI.IsID(label);

    /// <summary>An address or text that identifies the player: {0} is the player's code, {1} the code for inquiries.</summary>
    public static string FindForum(string label, T_USER_DATA player) => GetText(label, player.m_UserCode, player.m_InquiryID);

    /// <summary>Web addresses are stored as messages.</summary>
    public static string FindUrl(string label) => GetText(label);

    public static string GetRankingString(int place) => Ordinal(place, "");

    public override void ResourceJson(string json) => InitList(JsonHelper.ListFromJson<M_MESSAGE_MULTI>(json));

    protected override bool Prepare(M_MESSAGE_MULTI row, out string key)
    {
        key = row.m_Label;
        return true;
    }

    private static string Ordinal(int place, string form)
    {
        var suffix = (place % 100, place % 10) switch
        {
            (11 or 12 or 13, _) => "th",
            (_, 1) => "st",
            (_, 2) => "nd",
            (_, 3) => "rd",
            _ => "th"
        };
        return GetText($"mesRanking_{suffix}{form}", place);
    }
}
