using System.Numerics;

namespace Quillmoor.Engine;

public sealed partial class Label
{
    private GlyphQuad[] _quads = [];
    private int _quadCount;
    private Look? _quadsFor;
    private float _shownSize;
    private float _lastScale;

    public override ReadOnlySpan<GlyphQuad> Quads(float pixelsPerMeasure)
    {
        Arrange();
        var pages = GlyphPages.Current;
        pages.Begin(World.Clock.Frame);
        var scale = PaintScale(pixelsPerMeasure);
        var look = new Look(scale, Tint * Shade, Outline, OutlineTint, Align, Place, Node.Size, Node.Pivot, pages.Generation);
        if (_quadsFor != look)
        {
            _quadsFor = look;
            _quadCount = 0;
            if (Outline > 0)
            {
                Paint(look, OutlineTint.WithAlpha(OutlineTint.A * look.Tint.A), Outline);
            }

            Paint(look, null, 0);
        }

        return _quads.AsSpan(0, _quadCount);
    }

    /// <summary>
    /// A label at a constant scale is rendered at exactly that size. While it grows or shrinks it uses the next of a few larger sizes,
    /// because otherwise every frame would render all letters again.
    /// </summary>
    private float PaintScale(float pixelsPerMeasure)
    {
        var rests = _lastScale == 0 || MathF.Abs(pixelsPerMeasure - _lastScale) < _lastScale * 0.001f;
        _lastScale = pixelsPerMeasure;
        return rests ? pixelsPerMeasure : MathF.Pow(2, MathF.Ceiling(MathF.Log2(Math.Max(pixelsPerMeasure, 1e-4f)) * 2) / 2);
    }

    private void Paint(in Look look, Rgba? colour, float outline)
    {
        var scale = look.Scale;
        var top = BlockTop;
        var letters = _layout.Letters;
        var shrunk = _shownSize / FontSize;
        foreach (var line in _layout.Lines)
        {
            var start = LineStart(line);
            foreach (ref readonly var letter in letters[line.First..line.End])
            {
                var size = (letter.Size > 0 ? letter.Size * shrunk : _shownSize) * scale;
                var (x, phase) = GlyphPages.Snap((start + letter.X) * scale, size);
                var glyph = GlyphPages.Current.Get(Face, letter.Rune, size, outline * scale, phase);
                if (glyph.Size == Vector2.Zero)
                {
                    continue;
                }

                var pixel = GlyphPages.Enlarged(size) / scale;
                var pen = new Vector2(x, MathF.Round((top + letter.Baseline) * scale)) / scale;
                Add(new GlyphQuad(
                    glyph.Page,
                    pen + (glyph.Offset * pixel),
                    new Vector2(glyph.Size.X * pixel, 0),
                    new Vector2(0, glyph.Size.Y * pixel),
                    glyph.TextureMin,
                    glyph.TextureMax,
                    colour ?? (letter.Colour is { } own ? own.WithAlpha(own.A * look.Tint.A) : look.Tint)));
            }
        }
    }

    private void Add(GlyphQuad quad)
    {
        if (_quadCount == _quads.Length)
        {
            Array.Resize(ref _quads, Math.Max(16, _quadCount * 2));
        }

        _quads[_quadCount++] = quad;
    }

    private readonly record struct Look(
        float Scale, Rgba Tint, float Outline, Rgba OutlineTint, TextAlign Align, TextPlace Place, Vector2 Room, Vector2 Pivot,
        int Generation);
}
