using System.Numerics;
using System.Runtime.InteropServices;

namespace Quillmoor.Engine;

/// <summary>
/// Arranges the letters of a text in lines. Positions are relative to the upper left corner of the text block, x to the right and y up, so
/// y is negative below that corner.
/// </summary>
internal sealed class TextLayout
{
    /// <summary>Middle of capitals and ideographs above the baseline, in letter sizes; it is placed in the middle of the line.</summary>
    private const float Waist = 0.37f;

    /// <summary>Ensures that a text fits into its own measured width despite rounding.</summary>
    private const float Slack = 1.0001f;

    /// <summary>A line with fewer letters looks lost.</summary>
    private const int FewestLetters = 3;

    /// <summary>The same for text that breaks at spaces: a short word.</summary>
    private const int FewestOfWords = 9;

    private const long LoneLetters = 600;

    private readonly List<Letter> _letters = [];
    private readonly List<TextLine> _lines = [];

    /// <summary>For each letter that may start a line: the best end of this line, and the total cost of it and all lines below.</summary>
    private (int End, long Cost)[] _breaks = [];

    public ReadOnlySpan<Letter> Letters => CollectionsMarshal.AsSpan(_letters);

    public ReadOnlySpan<TextLine> Lines => CollectionsMarshal.AsSpan(_lines);

    /// <summary>Width of the longest line and total height.</summary>
    public Vector2 Extent { get; private set; }

    /// <summary>Whether a word was longer than its line.</summary>
    public bool BreaksWords { get; private set; }

    public void Read(string text, Face face, bool usesMarkup = true)
    {
        Markup.Read(text, face, usesMarkup, _letters);
        var letters = CollectionsMarshal.AsSpan(_letters);
        for (var i = 1; i < letters.Length; i++)
        {
            letters[i - 1].Advance += face.Kerning.Between(letters[i - 1].Rune, letters[i].Rune);
        }
    }

    /// <param name="size">Letter size where markup sets none.</param>
    /// <param name="markupScale">Factor for sizes from markup, for texts that are shrunk as a whole.</param>
    /// <param name="lineHeight">Distance between lines in letter sizes.</param>
    /// <param name="width">Width at which lines break; 0 for no wrapping.</param>
    public void Arrange(float size, float markupScale, float lineHeight, float width)
    {
        _lines.Clear();
        BreaksWords = false;
        var widest = width <= 0 ? float.MaxValue : width * Slack;
        var height = 0f;
        var (start, paragraphEnd) = (0, -1);
        do
        {
            if (start > paragraphEnd)
            {
                paragraphEnd = BreakParagraph(start, size, markupScale, widest);
            }

            var line = PlaceLine(start, _breaks[start].End, size, markupScale);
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

    /// <summary>The line of a letter, or of the end of the text.</summary>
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

    /// <summary>Left edge of a letter on its line; for the end of the text, the right edge of the last one.</summary>
    public float LeftEdge(int letter) => letter < _letters.Count ? _letters[letter].X : _lines[^1].FullWidth;

    /// <summary>Width of the longest line without wrapping.</summary>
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

    /// <summary>Finds the line breaks with the lowest total cost, and returns the paragraph's end.</summary>
    private int BreakParagraph(int start, float size, float markupScale, float width)
    {
        var letters = Letters;
        var (end, whole) = (start, 0f);
        for (; end < letters.Length && letters[end].Rune != '\n'; end++)
        {
            whole += letters[end].Advance * SizeOf(letters[end], size, markupScale);
        }

        if (_breaks.Length <= end)
        {
            _breaks = new (int, long)[letters.Length + 1];
        }

        _breaks[start] = (end, 0);
        for (var first = whole > width ? end - 1 : -1; first >= start; first--)
        {
            _breaks[first].Cost = long.MaxValue;
            var lineWidth = 0f;
            for (var next = first + 1; next <= end; next++)
            {
                // A space at the end of a line takes up no width.
                var isSpace = LineBreaks.IsSpace(letters[next - 1].Rune);
                var room = width - lineWidth;
                lineWidth += letters[next - 1].Advance * SizeOf(letters[next - 1], size, markupScale);
                if (!isSpace)
                {
                    room = width - lineWidth;
                    if (room < 0 && next > first + 1)
                    {
                        break;
                    }
                }

                var cost = next == end ? 0 : LineBreaks.ExtraLine + LineBreaks.Cost(letters, next) + _breaks[next].Cost;
                var empty = Math.Max(0, room / width);
                cost += (long)(empty * empty * LineBreaks.EmptyLine) + (LooksLost(first, next, end) ? LoneLetters : 0);
                if (cost <= _breaks[first].Cost)
                {
                    _breaks[first] = (next, cost);
                }
            }
        }

        BreaksWords |= _breaks[start].Cost >= LineBreaks.WithinWord;
        return end;
    }

    private bool LooksLost(int first, int next, int end)
    {
        var beside = next < end ? next - 1 : first - 1;
        return next - first < (beside >= 0 && LineBreaks.IsSpace(_letters[beside].Rune) ? FewestOfWords : FewestLetters);
    }

    private TextLine PlaceLine(int start, int end, float size, float markupScale)
    {
        var letters = CollectionsMarshal.AsSpan(_letters);
        var endsParagraph = end == letters.Length || letters[end].Rune == '\n';
        var line = new TextLine { First = start, End = end, Next = end };
        foreach (ref var letter in letters[start..end])
        {
            var letterSize = SizeOf(letter, size, markupScale);
            letter.X = line.FullWidth;
            line.FullWidth += letter.Advance * letterSize;
            line.Width = LineBreaks.IsSpace(letter.Rune) && !endsParagraph ? line.Width : line.FullWidth;
            line.LetterSize = Math.Max(line.LetterSize, letterSize);
        }

        if (end < letters.Length && letters[end].Rune == '\n')
        {
            letters[end].X = line.FullWidth;
            line.Next++;
        }

        line.LetterSize = line.LetterSize > 0 ? line.LetterSize : size;
        return line;
    }

    private static float SizeOf(in Letter letter, float size, float markupScale) => letter.Size > 0 ? letter.Size * markupScale : size;
}
