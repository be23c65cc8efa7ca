namespace Quillmoor.Engine;

/// <summary>
/// Where a line may end: at spaces and hyphens, and between Japanese characters except beside marks that belong together.
/// </summary>
internal static class LineBreaks
{
    private const string NeverFirst =
        "、。，．・：；？！゛゜ヽヾゝゞ々ー）〕］｝〉》」』】ぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶ…‥～〜％" + ",.:;?!)]}%'\"’”";

    private const string NeverLast = "（〔［｛〈《「『【￥＄" + "([{$‘“";

    public static bool IsSpace(int rune) => rune is ' ' or 0x3000;

    /// <summary>Whether a line may end with one character and the next begin with the other.</summary>
    public static bool Allowed(int last, int first)
    {
        if (IsSpace(first))
        {
            return false;
        }

        if (IsSpace(last))
        {
            return true;
        }

        if (Contains(NeverFirst, first) || Contains(NeverLast, last))
        {
            return false;
        }

        // Lists without spaces break behind their commas, numbers don't.
        return last == '-' || (last == ',' && first is < '0' or > '9') || IsIdeographic(last) || IsIdeographic(first);
    }

    /// <summary>Whether a Japanese phrase or at least a word's stem may end here: behind hiragana and marks, not within a name.</summary>
    public static bool EndsPhrase(int last, int first) => last is > 0x3000 and < 0x30A0 && Allowed(last, first);

    private static bool IsIdeographic(int rune) =>
        rune is >= 0x2E80 and <= 0x9FFF or >= 0xAC00 and <= 0xD7FF or >= 0xF900 and <= 0xFAFF or >= 0xFF00 and <= 0xFFEF or >= 0x20000;

    private static bool Contains(string marks, int rune) => rune <= char.MaxValue && marks.Contains((char)rune);
}
