using System.Globalization;
using System.Text;

namespace Quillmoor.Engine;

/// <summary>
/// Parses &lt;color=#eba102&gt;…&lt;/color&gt; and &lt;size=20&gt;…&lt;/size&gt;. Anything else in angle brackets, closed or not, is plain
/// text, because players use such characters in their names.
/// </summary>
internal static class Markup
{
    private const int MissingCharacter = '□';

    public static void Read(string text, Face face, bool usesMarkup, List<Letter> letters)
    {
        letters.Clear();
        var colours = default(Stack<Rgba>);
        var sizes = default(Stack<float>);
        for (var i = 0; i < text.Length;)
        {
            if (usesMarkup && text[i] == '<' && TryReadTag(text.AsSpan(i), ref colours, ref sizes, out var length))
            {
                i += length;
                continue;
            }

            // Half a surrogate pair, as at the end of a truncated name, becomes a character that no typeface has.
            Rune.DecodeFromUtf16(text.AsSpan(i), out var rune, out var units);
            if (Shown(rune, face) is { } shown)
            {
                letters.Add(new Letter
                {
                    Index = i,
                    Rune = shown,
                    Advance = shown == '\n' ? 0 : face.Width(shown),
                    Size = sizes is { Count: > 0 } ? sizes.Peek() : 0,
                    Colour = colours is { Count: > 0 } ? colours.Peek() : null,
                });
            }

            i += units;
        }
    }

    /// <summary>
    /// Replaces a character missing in the typeface by its narrow form, or by a box if not even the font for rare ones has it; null for
    /// invisible ones.
    /// </summary>
    private static int? Shown(Rune rune, Face face)
    {
        if (rune.Value == '\n' || face.Has(rune.Value))
        {
            return rune.Value;
        }

        if (Narrow(rune.Value) is { } narrow && face.Has(narrow))
        {
            return narrow;
        }

        return Rune.GetUnicodeCategory(rune) is UnicodeCategory.Control or UnicodeCategory.Format or UnicodeCategory.NonSpacingMark
            ? null
            : Face.HasRare(rune.Value) ? rune.Value : MissingCharacter;
    }

    /// <summary>Japanese keyboards type full-width punctuation.</summary>
    private static int? Narrow(int rune) => rune switch
    {
        '～' => '〜',
        '￥' => '¥',
        '【' => '[',
        '】' => ']',
        >= '！' and <= '｝' => rune - '！' + '!',
        _ => null,
    };

    private static bool TryReadTag(ReadOnlySpan<char> text, ref Stack<Rgba>? colours, ref Stack<float>? sizes, out int length)
    {
        length = text.IndexOf('>') + 1;
        if (length == 0)
        {
            return false;
        }

        var tag = text[1..(length - 1)];
        if (tag is "/color")
        {
            return colours?.TryPop(out _) ?? false;
        }

        if (tag is "/size")
        {
            return sizes?.TryPop(out _) ?? false;
        }

        if (tag.StartsWith("color=#") && Rgba.TryParse(tag[6..].ToString(), out var colour))
        {
            (colours ??= new Stack<Rgba>()).Push(colour);
            return true;
        }

        if (tag.StartsWith("size=")
            && float.TryParse(tag[5..], NumberStyles.AllowDecimalPoint, CultureInfo.InvariantCulture, out var size) && size > 0)
        {
            (sizes ??= new Stack<float>()).Push(size);
            return true;
        }

        return false;
    }
}
