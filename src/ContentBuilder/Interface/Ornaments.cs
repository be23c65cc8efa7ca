/*
 * Draws small signs from path data on a fixed square of 48, 60 or 100 units, which is moved and
 * scaled to the area by its width, so the area should be square. LeafRing differs: it spreads
 * copies of one leaf around a circle. Ink outlines are strokes laid under the colours, whose inner
 * half the fill then covers. Where shapes should look joined, the ink of all of them comes before
 * any colour.
 */
using SkiaSharp;
using static Quillmoor.ContentBuilder.Drawing;

namespace Quillmoor.ContentBuilder;

/// <summary>Drawn signs: marks on buttons, the pointing hand and the loading animation.</summary>
public static class Ornaments
{
    /// <summary>A white sign with an ink rim, drawn along a path on a 48 × 48 square.</summary>
    public static void Mark(SKCanvas canvas, SKRect area, string line, bool filled)
    {
        // Unreadable path data gives null, which is reported here with the text that caused it.
        using var path = SKPath.ParseSvgPathData(line) ?? throw new FormatException($"No path data: {line}");
        var scale = area.Width / 48;
        canvas.At(area.Left, area.Top, () =>
        {
            if (filled)
            {
                canvas.Shape(path, Fill(Palette.Ink));
            }

            // The ink is 13 wide under a white line of 6.6, which leaves a rim of 3.2 on each
            // side, and 1.2 more below from this lowered copy. A path should therefore stay about
            // 8 units inside its square.
            canvas.At(0, 1.2f, () => canvas.Shape(path, Line(Palette.Ink, 13)));
            canvas.Shape(path, Line(Palette.Ink, 13));
            canvas.Shape(path, Line(SKColors.White, 6.6f));
            if (filled)
            {
                canvas.Shape(path, Fill(SKColors.White));
            }
        }, 0, scale, scale);
    }

    /// <summary>A ring of leaves, each paler than the one before, for turning step by step or smoothly.</summary>
    public static void LeafRing(SKCanvas canvas, SKRect area)
    {
        const int Count = 9;
        var radius = area.Width / 2;
        using var leaf = SKPath.ParseSvgPathData("M0 -17 C13 -8 13 8 0 17 C-13 8 -13 -8 0 -17 Z");
        for (var i = 0; i < Count; i++)
        {
            // Runs from 1/9 to 1 and drives both colour and scale, so leaves grow from .56 to full
            // size. The scale does not depend on the area; only the circle does.
            var part = (i + 1f) / Count;
            var color = Palette.Mix(SKColor.Parse("#6E8F5A"), Palette.LightLeaf, part);
            // Sine for x and minus cosine for y start at the top and go clockwise, 40 degrees for
            // each leaf. An animation that turns in steps has to use the same angle.
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / Count);
            canvas.At(area.MidX + sin * radius * .74f, area.MidY - cos * radius * .74f, () =>
            {
                canvas.Shape(leaf, Line(Palette.Ink, 7));
                canvas.Shape(leaf, Fill(color));
                canvas.Stroke(0, -9, 0, 10, Line(Palette.Mix(color, SKColors.White, .5f), 2.4f));
            }, i * 360f / Count + 68, .5f + part * .5f, .5f + part * .5f);
        }
    }

    public static void Acorn(SKCanvas canvas, SKRect area)
    {
        using var nut = SKPath.ParseSvgPathData("M15 27 C15 46 25 50 30 55 C35 50 45 46 45 27 Z");
        using var cap = SKPath.ParseSvgPathData("M10 28 C8 12 20 9 30 9 C40 9 52 12 50 28 Q30 34 10 28 Z");
        using var stalk = SKPath.ParseSvgPathData("M30 10 Q31 5 35 4");
        var scale = area.Width / 60;
        canvas.At(area.Left, area.Top, () =>
        {
            // All ink comes first, so that no outline crosses a neighbouring part; the cap is
            // coloured after the nut and covers its top.
            canvas.Shape(stalk, Line(Palette.Ink, 9));
            canvas.Shape(nut, Line(Palette.Ink, 6));
            canvas.Shape(cap, Line(Palette.Ink, 6));
            canvas.Shape(stalk, Line(Palette.Wood, 3.6f));
            canvas.Shape(nut, Vertical(27, 55, SKColor.Parse("#F3C884"), SKColor.Parse("#CB8A50")));
            canvas.Oval(24, 37, 3, 6.5f, Fill(SKColor.Parse("#FFF0CC").Fade(.85f)));
            canvas.Shape(cap, Vertical(9, 31, Palette.LightTeal, Palette.Teal));
            canvas.Save();
            canvas.ClipPath(cap, antialias: true);
            // The crossing lines start well to the left and run past the cap, because they slant;
            // the clip trims them to its shape.
            for (var i = -3; i < 9; i++)
            {
                canvas.Stroke(i * 8, 34, i * 8 + 20, 6, Line(Palette.DeepTeal.Fade(.55f), 1.5f));
                canvas.Stroke(i * 8, 6, i * 8 + 20, 34, Line(Palette.DeepTeal.Fade(.55f), 1.5f));
            }

            canvas.Restore();
        }, 0, scale, scale);
    }

    /// <summary>A gloved hand that points up and to the left; its fingertip is near the upper left corner.</summary>
    public static void Hand(SKCanvas canvas, SKRect area)
    {
        // Each finger is a single line, and its thickness comes from the pen.
        string[] fingers = ["M24 20 L44 52", "M48 42 L54 56", "M60 42 L63 58", "M71 46 L71 62", "M30 62 L46 70"];
        var scale = area.Width / 100;
        canvas.At(area.Left, area.Top, () =>
        {
            using var palm = SKPath.ParseSvgPathData("M42 52 L72 52 Q80 62 76 74 Q70 84 56 82 Q44 78 40 66 Z");
            using var cuff = SKPath.ParseSvgPathData("M54 84 L80 76 L86 90 L60 98 Z");
            canvas.Shape(cuff, Line(Palette.Ink, 7));
            // The ink of the fingers and palm is down before any pale colour, which then merges
            // them into one hand. Ink of 21 under 14 for fingers and 14 under 7 for the palm
            // leaves the same rim of 3.5.
            foreach (var finger in fingers)
            {
                using var path = SKPath.ParseSvgPathData(finger);
                canvas.Shape(path, Line(Palette.Ink, 21));
            }

            canvas.Shape(palm, Line(Palette.Ink, 14));
            canvas.Shape(cuff, Vertical(76, 98, Palette.LightTeal, Palette.Teal));
            canvas.Shape(palm, Line(SKColor.Parse("#FFFDF6"), 7));
            canvas.Shape(palm, Fill(SKColor.Parse("#FFFDF6")));
            foreach (var finger in fingers)
            {
                using var path = SKPath.ParseSvgPathData(finger);
                canvas.Shape(path, Line(SKColor.Parse("#FFFDF6"), 14));
            }

            // The merged fingers have no edges left between them, so these two lines part them
            // again.
            canvas.Stroke(54, 44, 56, 56, Line(SKColor.Parse("#B9A2C4"), 2.4f));
            canvas.Stroke(66, 46, 67, 58, Line(SKColor.Parse("#B9A2C4"), 2.4f));
        }, 0, scale, scale);
    }
}
