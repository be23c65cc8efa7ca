/*
 * Paints a title ribbon in layers from back to front: a faded dark box, two tails, then the band
 * with a light and a dark line along its edges. The tails go first because the band has to hide
 * their inner ends.
 */
using SkiaSharp;
using static Quillmoor.ContentBuilder.Drawing;

namespace Quillmoor.ContentBuilder;

/// <summary>A folded band with notched ends that carries a title.</summary>
public static class Ribbons
{
    private const float TailWidth = 34;
    private const float FoldWidth = 26;
    private const float Drop = 10;

    public static void Ribbon(SKCanvas canvas, SKRect area, ColorSet colors)
    {
        // Leaves room for what sticks out: each tail reaches 34 beyond the band and stops 4 short
        // of the area's side, and the tails' bottom, 10 below the band's, stays 6 above the
        // area's.
        var band = area.Grow(-4 - TailWidth, -5, -4 - TailWidth, -6 - Drop);
        canvas.Box(band.Grow(-2, -6, -2, 5), 8, Fill(Palette.Ink.Fade(.34f), 2.5f));
        Tail(canvas, band, colors, 1);
        Tail(canvas, band, colors, -1);

        canvas.Box(band.Grow(3), 9, Fill(Palette.Ink));
        canvas.Box(band, 6, Vertical(band.Top, band.Bottom, colors.Upper, colors.Lower));
        canvas.Box(new SKRect(band.Left + 5, band.Top + 4, band.Right - 5, band.Top + 6.4f), 1.2f, Fill(colors.Shine.Fade(.9f)));
        canvas.Box(new SKRect(band.Left + 5, band.Bottom - 6.4f, band.Right - 5, band.Bottom - 4), 1.2f, Fill(colors.Edge.Fade(.6f)));
    }

    private static void Tail(SKCanvas canvas, SKRect band, ColorSet colors, int side)
    {
        // Multiplying by the side mirrors the shape, so 1 gives the right tail and -1 the left.
        var end = side > 0 ? band.Right : band.Left;
        var (inner, outer) = (end - side * FoldWidth, end + side * TailWidth);
        var (top, bottom) = (band.Top + Drop, band.Bottom + Drop);
        using var tail = Polygon(inner, top, outer, top, outer - side * 16, (top + bottom) / 2, outer, bottom, inner, bottom);
        canvas.Shape(tail, Line(Palette.Ink, 6));
        canvas.Shape(tail,
            Vertical(top, bottom, Palette.Mix(colors.Lower, colors.Edge, .25f), Palette.Mix(colors.Lower, colors.Edge, .85f)));

        // This triangle fills the 10 units between band and tail bottom, so the tail seems to bend
        // behind the band.
        using var fold = Polygon(end, band.Bottom, inner, band.Bottom, inner, bottom);
        canvas.Shape(fold, Line(Palette.Ink, 4));
        canvas.Shape(fold, Fill(Palette.Mix(colors.Edge, Palette.Ink, .6f)));
    }
}
