/*
 * Paints small interface parts as layers from back to front: ink or a shadow first, then the
 * coloured body, then highlights. The methods keep no state between calls and draw straight onto
 * the canvas, so within each of them the order of the calls decides what stays visible. Bodies
 * with an ink rim are first shrunk from the given area, so that the rim, which is then drawn
 * outside the body, still fits into the sprite.
 */
using SkiaSharp;
using static Quillmoor.ContentBuilder.Drawing;

namespace Quillmoor.ContentBuilder;

/// <summary>Small coloured parts that carry a number, a name or an icon.</summary>
public static class Badges
{
    public static void Badge(SKCanvas canvas, SKRect area, ColorSet colors)
    {
        // The 4 pixels taken off leave room for the ink, which grows back by 3. An area of 60 by
        // 40 gives a pill of 52 by 32 with a radius of 16, half its height, so that the ends
        // become semicircles.
        var pill = area.Grow(-4);
        var radius = pill.Height / 2;
        canvas.Box(pill.Grow(3), radius + 3, Fill(Palette.Ink));
        canvas.Box(pill, radius, Vertical(pill.Top, pill.Bottom, colors.Upper, colors.Lower));
        canvas.Box(new SKRect(pill.Left + 3, pill.Top + 2.4f, pill.Right - 3, pill.Top + pill.Height * .44f), radius * .4f,
            Fill(colors.Shine.Fade(.5f)));
    }

    /// <summary>The rosette behind a card's cost.</summary>
    public static void Rosette(SKCanvas canvas, SKRect area, ColorSet colors)
    {
        var (x, y, radius) = (area.MidX, area.MidY, area.Width / 2 - 5);
        // The last argument is half the 45 degree step between eight tips, so it turns notches to
        // where tips would be. The radius follows from the width alone, which suits a square area.
        using var rim = Star(x, y, 8, radius, radius * .84f, MathF.PI / 8);
        // Half of this line lies outside the shape, 3.2 pixels, and the fill drawn next covers the
        // inner half.
        canvas.Shape(rim, Line(Palette.Ink, 6.4f));
        canvas.Shape(rim, Vertical(y - radius, y + radius, colors.Upper, Palette.Mix(colors.Lower, colors.Edge, .25f)));
        using var inner = Star(x, y, 8, radius * .86f, radius * .73f, MathF.PI / 8);
        canvas.Shape(inner, Line(colors.Shine.Fade(.9f), 2));
        canvas.Dot(x, y - radius * .25f, radius * .55f, Fill(SKColors.White.Fade(.18f)));
    }

    /// <summary>A name plate in one colour, flat enough to carry text anywhere.</summary>
    public static void Plate(SKCanvas canvas, SKRect area, ColorSet colors, float radius)
    {
        var plate = area.Grow(-4);
        canvas.Box(plate.Grow(3), radius + 3, Fill(Palette.Ink));
        canvas.Box(plate, radius, Vertical(plate.Top, plate.Bottom, colors.Upper, colors.Lower));
        // The strip has square corners, so it is clipped to the rounded plate.
        canvas.Within(plate, radius, () =>
            canvas.Box(new SKRect(plate.Left, plate.Bottom - 4, plate.Right, plate.Bottom), 0, Fill(colors.Edge.Fade(.45f))));
        canvas.Box(plate.Grow(-2), radius - 2, Line(colors.Shine.Fade(.55f), 2));
    }

    /// <summary>A pale row on paper, without ink.</summary>
    public static void Row(SKCanvas canvas, SKRect area, ColorSet colors, float radius)
    {
        var row = area.Grow(0, 0, 0, -2.5f);
        // The same row moved down by 2.5 pixels: in an area 40 high the row covers 0 to 37.5 and
        // this one 2.5 to 40, which leaves a thin darker edge below.
        canvas.Box(row.Grow(0, -2.5f, 0, 2.5f), radius, Fill(Palette.Mix(colors.Edge, colors.Lower, .5f).Fade(.55f)));
        canvas.Box(row, radius, Fill(Palette.Mix(colors.Shine, colors.Upper, .35f)));
        canvas.Box(row.Grow(-1), radius - 1, Line(SKColors.White.Fade(.7f), 2));
    }

    /// <summary>A dark see-through panel for text over pictures.</summary>
    public static void Shade(SKCanvas canvas, SKRect area, float radius)
    {
        canvas.Box(area.Grow(-1), radius, Fill(SKColor.Parse("#2E1836").Fade(.74f)));
        canvas.Box(area.Grow(-2), radius - 1, Line(Palette.Lilac.Fade(.28f), 2));
    }

    /// <summary>A frame for an icon, with rays in the background.</summary>
    public static void Slot(SKCanvas canvas, SKRect area, ColorSet colors)
    {
        var slot = area.Grow(-4, -4, -4, -8);
        canvas.Box(slot.Grow(0, -4, 0, 4), 15, Fill(Palette.Ink.Fade(.30f), 2));
        canvas.Box(slot.Grow(3), 16, Fill(Palette.Ink));
        canvas.Box(slot, 13, Vertical(slot.Top, slot.Bottom, colors.Upper, colors.Lower));
        canvas.Box(slot.Grow(-1.4f), 11.6f, Line(colors.Shine.Fade(.65f), 1.8f));
        var inner = slot.Grow(-6);
        canvas.Box(inner, 9, Vertical(inner.Top, inner.Bottom, colors.Shine, colors.Upper));
        canvas.Within(inner, 9, () => Lights.Rays(canvas, inner, SKColors.White.Fade(.17f)));
    }

    /// <summary>A speech bubble; its tail is a separate sprite.</summary>
    public static void Bubble(SKCanvas canvas, SKRect area, float radius)
    {
        var bubble = area.Grow(-4, -4, -4, -8);
        canvas.Box(bubble.Grow(0, -4, 0, 4), radius, Fill(Palette.Ink.Fade(.30f), 2));
        canvas.Box(bubble.Grow(3), radius + 3, Fill(Palette.Ink));
        canvas.Box(bubble, radius, Vertical(bubble.Top, bubble.Bottom, SKColor.Parse("#FFFDF6"), Palette.Cream));
    }

    /// <summary>Attached below a bubble, where it covers part of its rim.</summary>
    public static void BubbleTail(SKCanvas canvas, SKRect area)
    {
        // The path stays open at the top, so the ink follows only its sides, while the fill closes
        // it and lets the cream run into the bubble. Its coordinates are fixed and don't scale
        // with the area.
        using var tail = SKPath.ParseSvgPathData("M6 -3 Q14 12 8 26 Q24 20 31 -3");
        canvas.At(area.Left, area.Top + 5, () =>
        {
            canvas.Shape(tail, Line(Palette.Ink, 6));
            canvas.Shape(tail, Fill(Palette.Cream));
        });
    }
}
