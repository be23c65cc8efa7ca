using System.Numerics;
using SkiaSharp;

namespace Quillmoor.Engine;

/// <summary>White glyphs, rendered once for every size in use and packed on a few textures. Each drawing thread has its own.</summary>
public sealed class GlyphPages
{
    /// <summary>Small letters are rendered for each quarter-pixel position; their spacing would look uneven otherwise.</summary>
    private const int Phases = 4;
    private const float LargestPhased = 40;

    /// <summary>Larger letters are rendered at this size and scaled up.</summary>
    private const float LargestSize = 200;

    /// <summary>With more pages than this, all are cleared before the next frame.</summary>
    private const int MostPages = 6;

    /// <summary>How much thicker an outline is below the letters, as a fraction of its width.</summary>
    private const float Foot = 0.7f;

    [ThreadStatic]
    private static GlyphPages? _current;

    private readonly Dictionary<Key, Glyph> _glyphs = [];
    private readonly List<GlyphPage> _pages = [];
    private int _frame;

    public static GlyphPages Current => _current ??= new GlyphPages();

    /// <summary>Changes when the pages were cleared and all glyphs have to be requested again.</summary>
    public int Generation { get; private set; }

    public int Count => _pages.Count;

    /// <summary>Call before requesting glyphs. The first call in a frame clears the pages if there are too many.</summary>
    public void Begin(int frame)
    {
        if (frame == _frame)
        {
            return;
        }

        _frame = frame;
        if (_pages.Count > MostPages)
        {
            _glyphs.Clear();
            _pages.ForEach(page => page.Wipe());
            Generation++;
        }
    }

    /// <summary>Returns a letter, or the shape of its outline, which is drawn behind the letter.</summary>
    /// <param name="size">Letter size in pixels; very large ones have to be drawn <see cref="Enlarged"/>.</param>
    /// <param name="outline">Width of the outline in pixels, 0 for the letter itself.</param>
    /// <param name="phase">The quarter-pixel position of the pen, from <see cref="Snap"/>.</param>
    public Glyph Get(Face face, int rune, float size, float outline = 0, int phase = 0)
    {
        var key = new Key(face, rune, Math.Max(1, Quarters(size / Enlarged(size))), Quarters(outline / Enlarged(size)), phase);
        if (!_glyphs.TryGetValue(key, out var glyph))
        {
            glyph = Paint(key);
            _glyphs.Add(key, glyph);
        }

        return glyph;
    }

    /// <summary>The factor by which a glyph must be scaled up; 1 except for very large letters.</summary>
    public static float Enlarged(float size) => Math.Max(1, size / LargestSize);

    /// <summary>Splits a pen position into a whole pixel and the phase to render.</summary>
    public static (float Pixel, int Phase) Snap(float x, float size)
    {
        if (size > LargestPhased)
        {
            return (MathF.Round(x), 0);
        }

        var quarters = (int)MathF.Round(x * Phases);
        var pixel = (int)MathF.Floor(quarters / (float)Phases);
        return (pixel, quarters - (pixel * Phases));
    }

    private static int Quarters(float pixels) => (int)MathF.Round(pixels * 4);

    private Glyph Paint(Key key)
    {
        var size = key.Size / 4f;
        using var font = key.Face.FontFor(key.Rune, size);
        using var letter = font.GetGlyphPath(font.GetGlyph(key.Rune));
        if (letter is null || letter.IsEmpty)
        {
            return default;
        }

        letter.Transform(SKMatrix.CreateTranslation(key.Phase / (float)Phases, 0));
        var outline = key.Outline / 4f;
        var ink = letter.Bounds;
        ink.Inflate(outline, outline);
        ink.Bottom += outline * Foot;
        ink.Inflate(1, 1);
        var box = SKRectI.Ceiling(ink, outwards: true);
        var (page, place) = Reserve(box.Width, box.Height);
        page.Paint(place, box, letter, outline, outline * Foot);

        var scale = new Vector2(1f / GlyphPage.Side);
        return new Glyph(
            page.Texture,
            new Vector2(box.Left, -box.Bottom),
            new Vector2(box.Width, box.Height),
            new Vector2(place.X, place.Y) * scale,
            new Vector2(place.X + box.Width, place.Y + box.Height) * scale);
    }

    private (GlyphPage Page, SKPointI Place) Reserve(int width, int height)
    {
        foreach (var page in _pages)
        {
            if (page.TryReserve(width, height, out var place))
            {
                return (page, place);
            }
        }

        var fresh = new GlyphPage();
        _pages.Add(fresh);
        return fresh.TryReserve(width, height, out var first)
            ? (fresh, first)
            : throw new InvalidOperationException($"A glyph of {width} x {height} pixels doesn't fit on a page.");
    }

    private readonly record struct Key(Face Face, int Rune, int Size, int Outline, int Phase);
}
