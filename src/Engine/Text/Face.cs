using SkiaSharp;

namespace Quillmoor.Engine;

/// <summary>One weight of the typeface. Widths don't depend on the screen, so that lines break at the same places everywhere.</summary>
public sealed class Face
{
    private const float MeasuredSize = 1000;

    private static readonly Lazy<Face> LoadedNormal = new(() => Load(Style.Typeface.Normal));
    private static readonly Lazy<Face> LoadedBold = new(() => Load(Style.Typeface.Bold));
    private static readonly Lazy<SKFont?> RareRuler = new(() => SKTypeface.FromFile(Style.Typeface.Rare) is { } rare ? Ruler(rare) : null);

    private readonly SKFont _ruler;
    private readonly float[] _widths = new float[char.MaxValue + 1];

    private Face(SKTypeface typeface, Kerning kerning)
    {
        Kerning = kerning;
        _ruler = Ruler(typeface);
        Array.Fill(_widths, float.NaN);
    }

    public static Face Normal => LoadedNormal.Value;

    public static Face Bold => LoadedBold.Value;

    internal Kerning Kerning { get; }

    /// <summary>Whether the typeface itself has a character.</summary>
    public bool Has(int rune) => _ruler.GetGlyph(rune) != 0;

    /// <summary>Whether a character can be drawn even if the typeface lacks it.</summary>
    public static bool HasRare(int rune) => RareRuler.Value is { } ruler && ruler.GetGlyph(rune) != 0;

    /// <summary>The advance width of a character, in fractions of the letter size.</summary>
    public float Width(int rune)
    {
        if (rune > char.MaxValue)
        {
            return Measure(rune);
        }

        var width = _widths[rune];
        return float.IsNaN(width) ? _widths[rune] = Measure(rune) : width;
    }

    /// <summary>The font to draw a character with. The one for rare characters has thinner lines, which are thickened.</summary>
    internal SKFont FontFor(int rune, float size)
    {
        var ruler = RulerFor(rune);
        return new SKFont(ruler.Typeface, size) { Hinting = SKFontHinting.None, Subpixel = true, Embolden = ruler != _ruler };
    }

    private static Face Load(string path)
    {
        var typeface = SKTypeface.FromFile(path) ?? throw new FileNotFoundException($"There is no typeface {path}.");
        return new Face(typeface, new Kerning(path));
    }

    private static SKFont Ruler(SKTypeface typeface) =>
        new(typeface, MeasuredSize) { Hinting = SKFontHinting.None, Subpixel = true, LinearMetrics = true };

    private SKFont RulerFor(int rune) => !Has(rune) && HasRare(rune) ? RareRuler.Value! : _ruler;

    private float Measure(int rune)
    {
        var ruler = RulerFor(rune);
        lock (ruler)
        {
            return ruler.MeasureText([ruler.GetGlyph(rune)]) / MeasuredSize;
        }
    }
}
