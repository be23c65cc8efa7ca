using System.Globalization;

namespace Quillmoor.Server;

/// <summary>Which names players may give to themselves and their decks.</summary>
public sealed class NameCheck(IEnumerable<string> refusedWords)
{
    private const int LongestName = 10;

    /// <summary>A single letter can carry any number of marks.</summary>
    private const int MostCharacters = 40;

    private readonly string[] _refusedWords = [.. refusedWords];

    /// <summary>Reads the words that no name may contain, one a line; "#" begins a remark.</summary>
    public static NameCheck FromFile(string path) => new(File.Exists(path)
        ? File.ReadLines(path).Select(line => line.Split('#')[0].Trim()).Where(word => word.Length > 0)
        : []);

    public eNameCheck Check(string name)
    {
        if (name.Length == 0)
        {
            return eNameCheck.NULL;
        }

        if (string.IsNullOrWhiteSpace(name))
        {
            return eNameCheck.BLANK;
        }

        if (name.Length > MostCharacters || new StringInfo(name).LengthInTextElements > LongestName)
        {
            return eNameCheck.LIMIT;
        }

        // Labels read markup, so a name with "<" could cover other players' screens.
        return name.Any(letter => char.IsControl(letter) || letter == '<')
            || Array.Exists(_refusedWords, word => name.Contains(word, StringComparison.OrdinalIgnoreCase))
            ? eNameCheck.HIT
            : eNameCheck.SUCCESS;
    }
}
