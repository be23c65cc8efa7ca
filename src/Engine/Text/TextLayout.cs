using System.Numerics;
using System.Runtime.InteropServices;

namespace Quillmoor.Engine;

/// <summary>
/// Puts the letters of a text on lines. Places count from the upper left corner of the text's own block, x to the right, y up, so below
/// that corner they are negative.
/// </summary>
internal sealed class TextLayout
{
    /// <summary>Middle of capitals and ideographs above the base line, in letter sizes: what stands in the middle of a line.</summary>
    private const float Waist = 0.37f;

    /// <summary>A width that was measured before must hold the same text again, whatever the rounding.</summary>
    private const float Slack = 1.0001f;

    /// <summary>Fewer on a paragraph's last line look lost, where lines break within words.</summary>
    private const int FewestLetters = 3;

    private readonly List<Letter> _letters = [];
    private readonly List<TextLine> _lines = [];

    public ReadOnlySpan<Letter> Letters => CollectionsMarshal.AsSpan(_letters);

    public ReadOnlySpan<TextLine> Lines => CollectionsMarshal.AsSpan(_lines);

    /// <summary>Width of the longest line and height of all.</summary>
    public Vector2 Extent { get; private set; }

    public void Read(string text, Face face, bool usesMarkup = true)
    {
        Markup.Read(text, face, usesMarkup, _letters);
        var letters = CollectionsMarshal.AsSpan(_letters);
        for (var i = 1; i < letters.Length; i++)
        {
            letters[i - 1].Advance += face.Kerning.Between(letters[i - 1].Rune, letters[i].Rune);
        }
    }

    /// <param name="size">Letter size where markup names no other.</param>
    /// <param name="markupScale">Factor on sizes by markup, for texts that are shrunk as a whole.</param>
    /// <param name="lineHeight">Distance of lines in letter sizes.</param>
    /// <param name="width">Where lines break; 0 for nowhere.</param>
    public void Arrange(float size, float markupScale, float lineHeight, float width)
    {
        _lines.Clear();
        var widest = width <= 0 ? float.MaxValue : width * Slack;
        var height = 0f;
        var start = 0;
        do
        {
            var line = TakeLine(start, size, markupScale, widest);
            if (BetterStart(line, widest) is var better && better < start)
            {
                EndLastLineAt(better);
                line = TakeLine(better, size, markupScale, widest);
            }

            line.Top = -height;
            line.Height = line.LetterSize * lineHeight;
            var baseline = line.Top - (line.Height / 2) - (line.LetterSize * Waist);
            foreach (ref var letter in CollectionsMarshal.AsSpan(_letters)[line.First..line.End])
            {
                letter.Baseline = baseline;
            }

            _lines.Add(line);
            height += line.Height;
            start = line.Next;
        }
        while (start < _letters.Count || BreakLeavesEmptyLine());

        Extent = new Vector2(0, height);
        foreach (var line in _lines)
        {
            Extent = Extent with { X = Math.Max(Extent.X, line.Width) };
        }
    }

    /// <summary>The line that a letter, or the end of the text, stands on.</summary>
    public TextLine LineOf(int letter)
    {
        foreach (var line in _lines)
        {
            if (letter < line.Next)
            {
                return line;
            }
        }

        return _lines[^1];
    }

    /// <summary>Left edge of a letter on its line; behind the last one for the end of the text.</summary>
    public float LeftEdge(int letter) => letter < _letters.Count ? _letters[letter].X : _lines[^1].FullWidth;

    /// <summary>Width of the longest line when only the text's own breaks count.</summary>
    public float UnbrokenWidth(float size)
    {
        var (widest, width) = (0f, 0f);
        foreach (ref readonly var letter in Letters)
        {
            width = letter.Rune == '\n' ? 0 : width + (letter.Advance * (letter.Size > 0 ? letter.Size : size));
            widest = Math.Max(widest, width);
        }

        return widest;
    }

    private bool BreakLeavesEmptyLine() => _letters.Count > 0 && _letters[^1].Rune == '\n' && _lines[^1].First < _letters.Count;

    /// <summary>
    /// Where a line should begin so that a paragraph doesn't end with a lone letter or two: it takes some from the line above, as long as
    /// it has room for them and doesn't grow higher.
    /// </summary>
    private int BetterStart(TextLine line, float width)
    {
        var letters = Letters;
        var endsParagraph = line.End == letters.Length || letters[line.End].Rune == '\n';
        if (_lines.Count == 0 || !endsParagraph || line.End == line.First || line.End - line.First >= FewestLetters)
        {
            return line.First;
        }

        var above = _lines[^1];
        for (var i = line.First - 1; i >= above.First + FewestLetters && CanJoin(letters[i], letters[line.First]); i--)
        {
            if (line.End - i >= FewestLetters && LineBreaks.EndsPhrase(letters[i - 1].Rune, letters[i].Rune))
            {
                return above.Width - letters[i].X + line.Width <= width ? i : line.First;
            }
        }

        return line.First;
    }

    private static bool CanJoin(Letter letter, Letter next) =>
        letter.Rune != '\n' && !LineBreaks.IsSpace(letter.Rune) && letter.Size == next.Size;

    private void EndLastLineAt(int letter)
    {
        ref var line = ref CollectionsMarshal.AsSpan(_lines)[^1];
        (line.End, line.Next, line.Width) = (letter, letter, _letters[letter].X);
    }

    private TextLine TakeLine(int start, float size, float markupScale, float width)
    {
        var letters = CollectionsMarshal.AsSpan(_letters);
        var line = new TextLine { First = start, LetterSize = 0 };
        var (x, inked) = (0f, 0f);
        var (breakAt, breakWidth) = (-1, 0f);
        var i = start;
        for (; i < letters.Length && letters[i].Rune != '\n'; i++)
        {
            ref var letter = ref letters[i];
            if (i > start && LineBreaks.Allowed(letters[i - 1].Rune, letter.Rune))
            {
                (breakAt, breakWidth) = (i, inked);
            }

            var letterSize = letter.Size > 0 ? letter.Size * markupScale : size;
            var advance = letter.Advance * letterSize;
            if (x + advance > width && i > start && !LineBreaks.IsSpace(letter.Rune))
            {
                (i, inked) = breakAt > start ? (breakAt, breakWidth) : (i, inked);
                return Finish(line, i, i, inked, size);
            }

            letter.X = x;
            x += advance;
            inked = LineBreaks.IsSpace(letter.Rune) ? inked : x;
            line.LetterSize = Math.Max(line.LetterSize, letterSize);
        }

        line.FullWidth = x;
        if (i < letters.Length)
        {
            letters[i].X = x;
            return Finish(line, i, i + 1, x, size);
        }

        return Finish(line, i, i, x, size);
    }

    private static TextLine Finish(TextLine line, int end, int next, float width, float size)
    {
        (line.End, line.Next, line.Width) = (end, next, width);
        line.FullWidth = Math.Max(line.FullWidth, width);
        line.LetterSize = line.LetterSize > 0 ? line.LetterSize : size;
        return line;
    }
}
