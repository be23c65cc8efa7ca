/*
 * Paints two kinds of tree, a tiered conifer and one with round crowns, straight onto a canvas.
 * Both are drawn in local units with the foot of the trunk at 0,0 and negative y upwards; the
 * canvas helper places and scales them. Each goes from back to front: ground shadow, trunk,
 * foliage. The colour array needs at least three entries, since indexes 0 to 2 are read.
 */
using SkiaSharp;
using static Quillmoor.ContentBuilder.Drawing;

namespace Quillmoor.ContentBuilder;

/// <summary>Distant trees, with their base at the given point. Colours: light, middle, shade.</summary>
public static class Woods
{
    public static void Pine(SKCanvas canvas, float x, float y, float size, SKColor[] colors) => canvas.At(x, y, () =>
    {
        using var trunk = Polygon(-5, 0, 5, 0, 4, -24, -4, -24);
        canvas.Oval(3, 0, 26, 7, Fill(Palette.Ink.Fade(.22f), 2));
        canvas.Shape(trunk, Line(Palette.Ink, 6));
        canvas.Shape(trunk, Fill(Palette.DarkWood));
        // Lowest tier first, so that each higher one covers the tip below it: the first peak at
        // -62 reaches behind the second hem at -40.
        string[] tiers = ["M-30 -14 Q0 -2 30 -14 L0 -62 Z", "M-25 -40 Q0 -29 25 -40 L0 -84 Z", "M-18 -64 Q0 -55 18 -64 L0 -108 Z"];
        foreach (var data in tiers)
        {
            using var tier = SKPath.ParseSvgPathData(data);
            canvas.Shape(tier, Line(Palette.Ink, 6));
            canvas.Shape(tier, Fill(colors[1]));
            canvas.Save();
            // Keeps light and shade off the ink edge. Without the Restore below, the next tier
            // would be clipped to this one.
            canvas.ClipPath(tier, antialias: true);
            var bounds = tier.Bounds;
            using var lit = Polygon(bounds.Left, bounds.Bottom, 0, bounds.Top, 2, bounds.Top + 10, -bounds.Width * .12f, bounds.Bottom);
            canvas.Shape(lit, Fill(colors[0]));
            canvas.Oval(6, bounds.Bottom + 2, bounds.Width * .6f, 9, Fill(colors[2]));
            canvas.Restore();
        }
    }, 0, size, size);

    public static void Tree(SKCanvas canvas, float x, float y, float size, SKColor[] colors) => canvas.At(x, y, () =>
    {
        (float X, float Y, float Radius)[] crowns = [(-22, -52, 20), (22, -54, 21), (0, -44, 20), (-4, -74, 25)];
        using var trunk = SKPath.ParseSvgPathData("M-8 0 Q-4 -18 -5 -38 L6 -38 Q4 -18 9 0 Z");
        canvas.Oval(4, 0, 30, 8, Fill(Palette.Ink.Fade(.22f), 2));
        canvas.Shape(trunk, Line(Palette.Ink, 6));
        canvas.Shape(trunk, Fill(Palette.Wood));
        // All ink discs come before any fill, so ink stays around the joined crowns and not
        // between them.
        foreach (var crown in crowns)
        {
            canvas.Dot(crown.X, crown.Y, crown.Radius + 3, Fill(Palette.Ink));
        }

        foreach (var crown in crowns)
        {
            canvas.Dot(crown.X, crown.Y, crown.Radius, Fill(colors[2]));
            // The shift up and left leaves a crescent of shade at the lower right. For radius 20
            // it reaches 17.6 + 3.6 = 21.2, still within the ink disc of 23.
            canvas.Dot(crown.X - 2, crown.Y - 3, crown.Radius * .88f, Fill(colors[1]));
        }

        foreach (var crown in crowns)
        {
            canvas.Dot(crown.X - crown.Radius * .28f, crown.Y - crown.Radius * .34f, crown.Radius * .48f, Fill(colors[0]));
        }
    }, 0, size, size);
}
