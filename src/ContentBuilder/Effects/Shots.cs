/*
 * Paints projectiles that point to the right, one frame per call and without stored state. Orb and
 * Arrow move the origin close to the right edge and draw their tails towards negative X, while
 * Beam fills the area from edge to edge. Shapes are stacked from the widest and darkest to the
 * narrowest and brightest, so the order of the calls decides what stays visible.
 */
using SkiaSharp;
using static Quillmoor.ContentBuilder.Drawing;

namespace Quillmoor.ContentBuilder;

/// <summary>Projectiles. They all fly to the right and are centred in the picture.</summary>
public static class Shots
{
    /// <summary>A ball of magic with a tail; its frames loop.</summary>
    public static void Orb(SKCanvas canvas, SKRect area, ColorSet colors, float time)
    {
        var radius = area.Height * .24f;
        // Two radii from the right edge leave room for the glow, which is 1.7 radii wide.
        canvas.At(area.Right - radius * 2, area.MidY, () =>
        {
            canvas.Dot(0, 0, radius * 1.7f, Fill(colors.Upper.Fade(.40f), radius * .4f));
            // The longest tail ends 1.4 radii from the left edge: the origin takes 2 radii on the
            // right, and 3.4 are left out in all.
            var length = area.Width - radius * 3.4f;
            (SKColor Color, float Wide, float Long)[] tails =
                [(colors.Edge, 1.04f, 1), (colors.Lower, .84f, .88f), (colors.Upper, .56f, .7f), (SKColors.White, .28f, .5f)];
            foreach (var (color, wide, part) in tails)
            {
                // The same for all four tails, so their tips swing together although their lengths
                // differ.
                var sway = MathF.Sin(time * MathF.Tau) * radius * .30f;
                using var tail = new SKPathBuilder();
                tail.MoveTo(0, -radius * wide);
                tail.CubicTo(-length * part * .4f, -radius * wide, -length * part * .7f, sway - radius * .1f, -length * part, sway);
                tail.CubicTo(-length * part * .7f, sway + radius * .1f, -length * part * .4f, radius * wide, 0, radius * wide);
                canvas.Shape(tail, Fill(color));
            }

            canvas.Dot(0, 0, radius * 1.10f, Fill(colors.Edge));
            canvas.Dot(0, 0, radius * .94f, Fill(colors.Lower));
            canvas.Dot(radius * .1f, -radius * .04f, radius * .70f, Fill(colors.Upper));
            canvas.Dot(radius * .18f, -radius * .12f, radius * .42f, Fill(SKColors.White));
            for (var i = 0; i < 4; i++)
            {
                // Four sparks, a quarter of a life apart. Each leaves the ball at full size and
                // has shrunk to nothing at the far end, so its jump back to the ball is not seen
                // as a loss.
                var life = Curves.Fraction(time + i / 4f);
                using var spark = Star(-length * life * .9f, MathF.Sin(i * 2.3f + life * 4) * radius * 1.15f, 4, radius * .42f * (1 - life),
                    radius * .10f * (1 - life));
                canvas.Shape(spark, Fill(SKColors.White));
            }
        });
    }

    public static void Arrow(SKCanvas canvas, SKRect area, ColorSet colors, float time)
    {
        var unit = area.Height / 20;
        // The tip lies at 10 and the origin 11 units from the edge, which leaves one unit for the
        // outline.
        canvas.At(area.Right - unit * 11, area.MidY, () =>
        {
            var back = -area.Width + unit * 15;
            // Both ink outlines come before the colours. The wood then covers the ink in the notch
            // of the head, and the steel covers the end of the wood, so shaft and head look
            // joined.
            canvas.Stroke(back, 0, 0, 0, Line(Palette.Ink, 5.8f));
            using var head = Polygon(10, 0, -4, -6, -1, 0, -4, 6);
            canvas.Shape(head, Line(Palette.Ink, 4));
            canvas.Stroke(back, 0, 0, 0, Line(Palette.LightWood, 2.6f));
            canvas.Shape(head, Fill(Palette.LightSteel));
            foreach (var side in new[] { -1, 1 })
            {
                using var feather = Polygon(back + 12, 0, back + 4, side * 6, back - 5, side * 6, back + 1, 0);
                canvas.Shape(feather, Line(Palette.Ink, 2.6f));
                canvas.Shape(feather, Fill(colors.Upper));
            }
        }, 0, unit, unit);
    }

    /// <summary>A segment of a beam that can be stretched to any length.</summary>
    public static void Beam(SKCanvas canvas, SKRect area, ColorSet colors, float time)
    {
        var swell = 1 + MathF.Sin(time * MathF.Tau) * .10f;
        (SKColor Color, float Half)[] layers =
            [(colors.Lower.Fade(.30f), .48f), (colors.Lower, .34f), (colors.Upper, .25f), (colors.Shine, .17f), (SKColors.White, .10f)];
        foreach (var (color, half) in layers)
        {
            // Square ends and the same colours along the whole length let segments meet without a
            // seam.
            canvas.Box(new SKRect(area.Left, area.MidY - area.Height * half * swell, area.Right, area.MidY + area.Height * half * swell), 0,
                Fill(color));
        }
    }
}
