using SkiaSharp;

namespace Quillmoor.Engine;

/// <summary>One weight of the typeface. Widths don't depend on the screen, so that lines break at the same places everywhere.</summary>
public sealed class Face
{
    private const float MeasuredSize = 1000;

    private static readonly Lazy<Face> LoadedNormal = new(() => Load(Style.Typeface.Normal));
    private static readonly Lazy<Face> LoadedBold = new(() => Load(Style.Typeface.Bold));

    private readonly SKFont _ruler;
    private readonly float[] _widths = new float[char.MaxValue + 1];

    private Face(SKTypeface typeface, Kerning kerning)
    {
        Typeface = typeface;
        Kerning = kerning;
        _ruler = new SKFont(typeface, MeasuredSize) { Hinting = SKFontHinting.None, Subpixel = true, LinearMetrics = true };
        Array.Fill(_widths, float.NaN);
    }

    public static Face Normal => LoadedNormal.Value;

    public static Face Bold => LoadedBold.Value;

    internal SKTypeface Typeface { get; }

    internal Kerning Kerning { get; }

    public bool Has(int rune) => _ruler.GetGlyph(rune) != 0;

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

    private static Face Load(string path)
    {
        var typeface = SKTypeface.FromFile(path) ?? throw new FileNotFoundException($"There is no typeface {path}.");
        return new Face(typeface, new Kerning(path));
    }

    private float Measure(int rune)
    {
        lock (_ruler)
        {
            return _ruler.MeasureText([_ruler.GetGlyph(rune)]) / MeasuredSize;
        }
    }
}
