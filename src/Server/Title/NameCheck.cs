using System.Globalization;
using System.Text;
using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>Decides which names players may give to themselves and their decks.</summary>
public sealed class NameCheck(IEnumerable<string> refusedWords)
{
    /// <summary>Limits the combining marks, as a single letter can have any number of them.</summary>
    private const int MostCharacters = 40;

    /// <summary>Letters and signs that are drawn as an empty space.</summary>
    private const string BlankLetters = "\u115F\u1160\u2800\u3164\uFFA0";

    /// <summary>The only invisible signs that words need: they join or part letters and emoji.</summary>
    private const string Joiners = "\u200C\u200D";

    private readonly string[] _refusedWords = [.. refusedWords];

    /// <summary>Reads the forbidden words, one per line; "#" starts a comment.</summary>
    public static NameCheck FromFile(string path) => new(File.Exists(path)
        ? File.ReadLines(path).Select(line => line.Split('#')[0].Trim()).Where(word => word.Length > 0)
        : []);

    public eNameCheck Check(string name)
    {
        if (name.Length == 0)
        {
            return eNameCheck.NULL;
        }

        if (name.EnumerateRunes().All(IsInvisible))
        {
            return eNameCheck.BLANK;
        }

        if (name.Length > MostCharacters || new StringInfo(name).LengthInTextElements > NameLimit.Letters)
        {
            return eNameCheck.LIMIT;
        }

        // Labels interpret markup, so a name with "<" could cover other players' screens.
        return name.Contains('<') || name.EnumerateRunes().Any(IsControl)
            || Array.Exists(_refusedWords, word => name.Contains(word, StringComparison.OrdinalIgnoreCase))
            ? eNameCheck.HIT
            : eNameCheck.SUCCESS;
    }

    /// <summary>Such signs break lines, or turn the text after the name around.</summary>
    private static bool IsControl(Rune letter) => Rune.GetUnicodeCategory(letter)
        is UnicodeCategory.Control or UnicodeCategory.Format or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator
        && !Joiners.EnumerateRunes().Contains(letter);

    private static bool IsInvisible(Rune letter) =>
        Rune.IsWhiteSpace(letter)
        || Rune.GetUnicodeCategory(letter) is UnicodeCategory.Format or UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark
        || BlankLetters.EnumerateRunes().Contains(letter);
}
