/*
 * Replaces parameters in template text with the values of the current context and decides which
 * lines are kept. IsWanted reads a condition through FillName, which uses Fill and drops quotes;
 * Fill looks up each name with Find. An unknown name adds an error and counts as empty, so
 * expansion goes on. TryRange works on its own, without a context.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace Quillmoor.Engine;

/// <content>Fills in parameters, evaluates conditions and expands ranges.</content>
internal sealed partial class TemplateExpander
{
    /// <summary>"1..10" or, with leading zeros kept, "00..07".</summary>
    internal static bool TryRange(string text, out IReadOnlyList<string> values)
    {
        values = [];
        var ends = text.Split("..");
        // "0..1000" is the longest range from 0 that is accepted; anything refused leaves the list
        // empty.
        if (ends.Length != 2 || !int.TryParse(ends[0], out var first) || !int.TryParse(ends[1], out var last) || last - first > 1000)
        {
            return false;
        }

        // The first end sets the width: "08..10" gives 08, 09, 10. A falling range such as "5..3"
        // is valid and gives no values.
        var format = ends[0].Length > 1 && ends[0][0] == '0' ? "D" + ends[0].Length : "D";
        values = Enumerable.Range(first, Math.Max(0, last - first + 1))
            .Select(i => i.ToString(format, CultureInfo.InvariantCulture)).ToArray();
        return true;
    }

    /// <summary>"if=$a", "if=!$a" and "if=$a==b" omit a line and everything below it; empty is the same as false.</summary>
    private bool IsWanted(OutlineLine line, Context context)
    {
        // A line without a condition gives the default word, whose value is null.
        var condition = line.Words.FirstOrDefault(w => w.Name == "if" && w.IsPair).Value;
        if (condition is null)
        {
            return true;
        }

        if (condition.Split("==") is [var left, var right])
        {
            return FillName(left, line, context) == FillName(right, line, context);
        }

        var isNot = condition.StartsWith('!');
        // With an empty $a, "$a" compares true with false and drops the line, while "!$a" compares
        // true with true and keeps it.
        return (FillName(isNot ? condition[1..] : condition, line, context) is "" or "false") == isNot;
    }

    private string FillName(string text, OutlineLine line, Context context) =>
        Fill(text, line.Number, context) is { } value ? Outline.Plain(value.Text) : "";

    /// <summary>
    /// Fills in parameters. A value that is a single parameter keeps the place where it was written, so that its paths still start there;
    /// an empty one sets nothing.
    /// </summary>
    private RawText? Fill(string text, int line, Context context)
    {
        if (!text.Contains('$'))
        {
            return new RawText(text, context.File, line);
        }

        var whole = Parameter().Match(text);
        // "$$" also matches as a whole but is an escaped dollar sign, and "$a.x" needs a part
        // taken out, so both go on to the replacement below.
        if (whole.Length == text.Length && text != "$$" && !whole.Groups["part"].Success)
        {
            var value = Find(whole.Groups["name"].Value, line, context);
            return value.Text.Length == 0 ? null : value;
        }

        var filled = Parameter().Replace(text, match =>
        {
            if (match.Value == "$$")
            {
                return "$";
            }

            var value = Outline.Plain(Find(match.Groups["name"].Value, line, context).Text);
            if (!match.Groups["part"].Success)
            {
                return value;
            }

            var parts = value.Split(',');
            var index = match.Groups["part"].Value[0] - 'x';
            // With pos set to "3, 4+1", "2*$pos.y" becomes "2*(4+1)"; the parentheses keep the
            // part together. A missing part is 0.
            return index < parts.Length ? $"({parts[index].Trim()})" : "0";
        });
        return new RawText(filled, context.File, line);
    }

    private RawText Find(string name, int line, Context context)
    {
        if (context.Parameters.TryGetValue(name, out var value))
        {
            return value;
        }

        errors.Add(new ContentError(context.File.File, line, $"There is no parameter {name}."));
        return new RawText("", context.File, line);
    }

    /// <summary>
    /// "$$" comes first, so "$$a" gives the text "$a". Braces end a name before further letters, as
    /// in "${a}b". In "$a.xyz" the word boundary prevents a match of ".x", so ".xyz" stays as text.
    /// </summary>
    [GeneratedRegex(@"\$\$|\$\{(?<name>\w+)\}|\$(?<name>\w+)(\.(?<part>[xyz])\b)?")]
    private static partial Regex Parameter();
}
