/*
 * Builds gauges, scroll bars and slider handles from rounded boxes, each painted over the one
 * before. Groove and Alarm differ only in what surrounds the dark inside, which both leave to
 * Hollow. Where a box is inset or widened to leave a rim, its radius changes by the same amount,
 * so that the rounded ends stay concentric.
 */
using SkiaSharp;
using static Quillmoor.ContentBuilder.Drawing;

namespace Quillmoor.ContentBuilder;

public static class Gauges
{
    public static void Groove(SKCanvas canvas, SKRect area)
    {
        var groove = area.Grow(-4);
        // The ink reaches 3 units past the groove: an area 40 high gives a groove of 32 with
        // radius 16 and a rim of 38 with radius 19.
        canvas.Box(groove.Grow(3), (groove.Height / 2) + 3, Fill(Palette.Ink));
        Hollow(canvas, groove);
    }

    /// <summary>The same in a band of light, for the most urgent gauges.</summary>
    public static void Alarm(SKCanvas canvas, SKRect area, ColorSet colors)
    {
        // Insets of 1, 4 and 9 leave 3 units of ink and 5 of light around the hollow.
        var (rim, band) = (area.Grow(-1), area.Grow(-4));
        canvas.Box(rim, rim.Height / 2, Fill(Palette.Ink));
        canvas.Box(band, band.Height / 2, Vertical(band.Top, band.Bottom, colors.Shine, colors.Upper));
        Hollow(canvas, area.Grow(-9));
    }

    /// <summary>Fills the whole inside of the groove; a gauge shows a part of it by making it narrower.</summary>
    public static void Filling(SKCanvas canvas, SKRect area, ColorSet colors)
    {
        var radius = area.Height / 2;
        canvas.Box(area, radius, Vertical(area.Top, area.Bottom, colors.Upper, colors.Lower));
        // Both ends are indented by .6 of the radius, so the area must be wider than .6 of its
        // height.
        var shine =
            new SKRect(area.Left + radius * .6f, area.Top + area.Height * .16f, area.Right - radius * .6f, area.Top + area.Height * .40f);
        canvas.Box(shine, shine.Height / 2, Fill(colors.Shine.Fade(.85f)));
        canvas.Within(area, radius, () => canvas.Box(area.Grow(1, 4, 1, 0), radius, Line(colors.Edge.Fade(.35f), 3)));
    }

    /// <summary>The thin groove of scroll bars and sliders.</summary>
    public static void Track(SKCanvas canvas, SKRect area)
    {
        // The shorter side sets the radius, so a track may lie or stand.
        var radius = Math.Min(area.Width, area.Height) / 2;
        canvas.Box(area, radius, Fill(SKColor.Parse("#8A5A4A").Fade(.34f)));
        canvas.Box(area.Grow(-1), radius - 1, Line(SKColor.Parse("#6B3D2C").Fade(.34f), 2));
    }

    public static void Handle(SKCanvas canvas, SKRect area, ColorSet colors)
    {
        var handle = area.Grow(-4);
        var radius = Math.Min(handle.Width, handle.Height) / 2;
        canvas.Box(handle.Grow(3), radius + 3, Fill(Palette.Ink));
        canvas.Box(handle, radius, Vertical(handle.Top, handle.Bottom, colors.Upper, colors.Lower));
        canvas.Box(handle.Grow(-2), radius - 2, Line(colors.Shine.Fade(.9f), 2));
    }

    private static void Hollow(SKCanvas canvas, SKRect groove)
    {
        var radius = groove.Height / 2;
        canvas.Box(groove, radius, Vertical(groove.Top, groove.Bottom, SKColor.Parse("#4E2C54"), SKColor.Parse("#76507A")));
        // The line runs outside the groove and is clipped to it, so only its inner fringe darkens
        // the edge.
        canvas.Within(groove, radius, () =>
            canvas.Box(groove.Grow(4, 4, 4, 6), radius + 4, Line(Palette.Ink.Fade(.30f), 9, 2)));
    }
}
