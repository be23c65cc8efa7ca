using System.Text;

namespace Quillmoor.Engine;

/// <summary>A word of a line, with the value after "=" if there is one. The value keeps its quotes.</summary>
public readonly record struct OutlineWord(string Name, string? Value)
{
    public bool IsPair => Value is not null;
}

/// <summary>A line with the lines indented below it.</summary>
public sealed class OutlineLine(int number, string text, IReadOnlyList<OutlineWord> words)
{
    public int Number { get; } = number;

    /// <summary>The line without indentation and comment.</summary>
    public string Text { get; } = text;

    public IReadOnlyList<OutlineWord> Words { get; } = words;

    public List<OutlineLine> Below { get; } = [];
}

/// <summary>
/// The text format of templates and animators: lines of words and name=value pairs, structured by indentation. Values with spaces need
/// double quotes; spaces are allowed around "=" and after ","; "//" begins a comment.
/// </summary>
public static class Outline
{
    public static IReadOnlyList<OutlineLine> Parse(string file, string text, List<ContentError> errors)
    {
        var top = new List<OutlineLine>();
        var open = new Stack<(int Indent, OutlineLine Line)>();
        var number = 0;
        foreach (var raw in text.Split('\n'))
        {
            number++;
            var content = WithoutComment(raw).Trim();
            if (content.Length == 0)
            {
                continue;
            }

            var indent = raw.Length - raw.TrimStart().Length;
            if (raw.AsSpan(0, indent).Contains('\t'))
            {
                errors.Add(new ContentError(file, number, "Indent with spaces, not tabs."));
            }

            while (open.Count > 0 && open.Peek().Indent >= indent)
            {
                open.Pop();
            }

            var siblings = open.Count > 0 ? open.Peek().Line.Below : top;
            var line = new OutlineLine(number, content, Words(content));
            if (content.Count(c => c == '"') % 2 != 0)
            {
                errors.Add(new ContentError(file, number, "A quote isn't closed."));
            }

            siblings.Add(line);
            open.Push((indent, line));
        }

        return top;
    }

    /// <summary>Removes a value's quotes and turns \n into a line break.</summary>
    public static string Plain(string value) =>
        value.Length >= 2 && value[0] == '"' && value[^1] == '"' ? value[1..^1].Replace("\\n", "\n") : value;

    /// <summary>Splits a value at separators outside of quotes and parentheses.</summary>
    public static List<string> Split(string value, char separator)
    {
        var parts = new List<string>();
        var part = new StringBuilder();
        var (quoted, depth) = (false, 0);
        foreach (var c in value)
        {
            quoted ^= c == '"';
            depth += quoted ? 0 : c == '(' ? 1 : c == ')' ? -1 : 0;
            if (c == separator && !quoted && depth == 0)
            {
                parts.Add(part.ToString().Trim());
                part.Clear();
            }
            else
            {
                part.Append(c);
            }
        }

        parts.Add(part.ToString().Trim());
        return parts;
    }

    private static string WithoutComment(string line)
    {
        var quoted = false;
        for (var i = 0; i < line.Length; i++)
        {
            quoted ^= line[i] == '"';
            if (!quoted && line[i] == '/' && i + 1 < line.Length && line[i + 1] == '/' && (i == 0 || char.IsWhiteSpace(line[i - 1])))
            {
                return line[..i];
            }
        }

        return line;
    }

    private static List<OutlineWord> Words(string line)
    {
        var words = new List<OutlineWord>();
        var (start, quoted, equals) = (0, false, -1);
        for (var i = 0; i <= line.Length; i++)
        {
            if (i < line.Length)
            {
                quoted ^= line[i] == '"';
                if (!quoted && line[i] == '=' && equals < 0)
                {
                    equals = i;
                }

                if (quoted || !char.IsWhiteSpace(line[i]) || IsIgnoredSpace(line, i))
                {
                    continue;
                }
            }

            if (i > start)
            {
                words.Add(equals < 0
                    ? new OutlineWord(Plain(line[start..i].Trim()), null)
                    : new OutlineWord(Plain(line[start..equals].Trim()), line[(equals + 1)..i].Trim()));
            }

            (start, equals) = (i + 1, -1);
        }

        return words;
    }

    /// <summary>Whether a space doesn't separate words: around "=" or after ",". "name= " is an empty value.</summary>
    private static bool IsIgnoredSpace(string line, int space)
    {
        var before = line.AsSpan(0, space).TrimEnd();
        return before[^1] == ',' || before is [.., ' ', '='] || line.AsSpan(space).TrimStart() is ['=', ' ', ..];
    }
}
