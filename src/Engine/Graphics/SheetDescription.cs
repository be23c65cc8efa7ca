using System.Globalization;

namespace Quillmoor.Engine;

/// <summary>One image in a sheet. The pivot is in pixels from the rectangle's lower left corner and may lie outside of it.</summary>
/// <param name="FullWidth">Width before the empty margin was trimmed; one pixel of the margin is still there.</param>
/// <param name="FullHeight">Height before the empty margin was trimmed.</param>
/// <param name="Border">Left, top, right and bottom borders that keep their size when the image is stretched.</param>
public sealed record SheetEntry(string Name, int X, int Y, int Width, int Height, float PivotX, float PivotY, int FullWidth, int FullHeight,
    SheetBorder Border = default);

public readonly record struct SheetBorder(int Left, int Top, int Right, int Bottom);

/// <summary>
/// The text file "NAME.sheet" of a PNG: first "ppu N" (pixels per unit), then a line for each image, in order:
/// name x y width height pivotX pivotY fullWidth fullHeight, followed by left top right bottom if the image has borders.
/// </summary>
public sealed record SheetDescription(float PixelsPerUnit, IReadOnlyList<SheetEntry> Entries)
{
    public static SheetDescription Parse(string text)
    {
        var lines = text.Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        if (lines.Length == 0 || !lines[0].StartsWith("ppu ", StringComparison.Ordinal))
        {
            throw new FormatException("A sheet begins with its pixels per unit.");
        }

        return new SheetDescription(Number(lines[0][4..]), lines.Skip(1).Select(ParseEntry).ToArray());
    }

    public override string ToString()
    {
        var lines = Entries.Select(e =>
        {
            var line = FormattableString.Invariant(
                $"{e.Name} {e.X} {e.Y} {e.Width} {e.Height} {e.PivotX} {e.PivotY} {e.FullWidth} {e.FullHeight}");
            var b = e.Border;
            return b == default ? line : line + FormattableString.Invariant($" {b.Left} {b.Top} {b.Right} {b.Bottom}");
        });
        return FormattableString.Invariant($"ppu {PixelsPerUnit}\n") + string.Join('\n', lines) + "\n";
    }

    private static SheetEntry ParseEntry(string line)
    {
        var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (words.Length is not (9 or 13))
        {
            throw new FormatException($"A sheet's line has 9 or 13 words: {line}");
        }

        int Whole(int i) => int.Parse(words[i], CultureInfo.InvariantCulture);
        var border = words.Length == 13 ? new SheetBorder(Whole(9), Whole(10), Whole(11), Whole(12)) : default;
        return new SheetEntry(words[0], Whole(1), Whole(2), Whole(3), Whole(4), Number(words[5]), Number(words[6]), Whole(7), Whole(8),
            border);
    }

    private static float Number(string word) => float.Parse(word, CultureInfo.InvariantCulture);
}
