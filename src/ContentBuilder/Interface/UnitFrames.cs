using SkiaSharp;
using static Quillmoor.ContentBuilder.Drawing;

namespace Quillmoor.ContentBuilder;

/// <summary>
/// The surroundings of a unit's portrait: a plate behind it, a frame in the colour of its class, and the gauge around a battle card.
/// </summary>
public static class UnitFrames
{
    private const float Corner = 20;

    /// <summary>Space for the crown and the gems, which extend beyond the frame.</summary>
    private const float Margin = 15;

    public static void Plate(SKCanvas canvas, SKRect area, ColorSet colors)
    {
        var plate = area.Grow(-Margin);
        canvas.Box(plate, Corner - 4, Vertical(plate.Top, plate.Bottom, colors.Shine, colors.Upper, colors.Lower));
        canvas.Within(plate, Corner - 4, () => Lights.Rays(canvas, plate, SKColors.White.Fade(.16f)));
    }

    /// <param name="grade">Number of gems on the lower rim: one for each step of the class.</param>
    public static void Frame(SKCanvas canvas, SKRect area, ColorSet colors, int grade, bool crowned)
    {
        var frame = area.Grow(-Margin);
        canvas.Box(frame, Corner, Line(Palette.Ink, 13));
        using (var ring = Vertical(frame.Top - 4, frame.Bottom + 4, colors.Shine, colors.Upper, colors.Lower, colors.Edge))
        {
            ring.Style = SKPaintStyle.Stroke;
            ring.StrokeWidth = 7.4f;
            canvas.DrawRoundRect(frame, Corner, Corner, ring);
        }

        canvas.Box(frame.Grow(2.2f), Corner + 2.2f, Line(colors.Shine.Fade(.8f), 1.4f));
        for (var i = 0; i < grade; i++)
        {
            Gem(canvas, area.MidX + (i - (grade - 1) / 2f) * 17, frame.Bottom, colors);
        }

        if (crowned)
        {
            Emblems.Crown(canvas, area.MidX, frame.Top + 5, .80f);
        }
    }

    /// <summary>A circular gauge around a battle card.</summary>
    public static void Circle(SKCanvas canvas, SKRect area, ColorSet colors)
    {
        var radius = area.Width / 2 - 8;
        canvas.Dot(area.MidX, area.MidY, radius, Line(Palette.Ink, 15));
        canvas.Dot(area.MidX, area.MidY, radius, Line(colors.Lower, 9));
        canvas.Dot(area.MidX, area.MidY, radius + 1.6f, Line(colors.Upper, 4.4f));
        canvas.Dot(area.MidX, area.MidY, radius + 2.6f, Line(colors.Shine, 1.5f));
    }

    public static void CircleMask(SKCanvas canvas, SKRect area, ColorSet colors) =>
        canvas.Dot(area.MidX, area.MidY, area.Width / 2 - 1, Fill(Palette.Mix(colors.Edge, Palette.Ink, .72f).Fade(.66f)));

    public static void Bead(SKCanvas canvas, SKRect area, ColorSet colors)
    {
        var (x, y, radius) = (area.MidX, area.MidY, area.Width / 2);
        canvas.Dot(x, y, radius, Radial(x, y, radius, colors.Shine, colors.Upper.Fade(.5f), colors.Upper.Fade(0)));
        canvas.Dot(x, y, radius * .52f, Fill(Palette.Ink));
        canvas.Dot(x, y, radius * .40f, Fill(colors.Upper));
        canvas.Dot(x - radius * .08f, y - radius * .1f, radius * .22f, Fill(SKColors.White));
    }

    private static void Gem(SKCanvas canvas, float x, float y, ColorSet colors)
    {
        using var gem = Star(x, y, 2, 8.5f, 6.5f);
        canvas.Shape(gem, Line(Palette.Ink, 6));
        canvas.Shape(gem, Vertical(y - 8, y + 8, SKColors.White, colors.Shine, colors.Upper));
    }
}
