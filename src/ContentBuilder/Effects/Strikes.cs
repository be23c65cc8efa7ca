/*
 * Paints the marks of a hit, one frame per call, with nothing kept between calls. Slash and Claw
 * work with two ends that run along the same way: the head hurries ahead and the tail follows
 * later, so the cut first grows and then shrinks towards its end. Spark, Lightning and Icicles
 * derive size or width from the time instead. The ink outline is painted before the colours that
 * belong to it, which cover its inner half. Crescent supplies the shape for Slash.
 */
using SkiaSharp;
using static Quillmoor.ContentBuilder.Drawing;

namespace Quillmoor.ContentBuilder;

/// <summary>Effects shown where an attack hits.</summary>
public static class Strikes
{
    /// <summary>A crescent that sweeps from above to below on the right-hand side.</summary>
    public static void Slash(SKCanvas canvas, SKRect area, ColorSet colors, float time)
    {
        var reach = area.Width * .48f;
        // Angles in radians, with 0 to the right and negative values above. The head arrives at
        // time .59, where time * 1.7 reaches 1; the minimum holds it there.
        var head = Curves.Mix(-1.7f, 1.7f, MathF.Sqrt(Math.Min(1, time * 1.7f)));
        // The range of the step ends after time 1, so a remnant of the crescent is still there in
        // the last frame.
        var tail = Curves.Mix(-1.9f, 1.6f, Curves.Step(.34f, 1.08f, time));
        var thick = 1 - Curves.Step(.45f, 1.05f, time) * .75f;
        canvas.At(area.MidX - reach * .22f, area.MidY, () =>
        {
            (SKColor Color, float Radius, float Thickness, float Line)[] layers =
            [
                (Palette.Ink, 1, .50f, .08f), (colors.Lower, 1, .50f, 0), (colors.Upper, .99f, .36f, 0), (SKColors.White, .96f, .19f, 0),
            ];
            foreach (var (color, radius, thickness, line) in layers)
            {
                using var crescent = Crescent(reach * radius, reach * thickness * thick, tail, head);
                // Only the ink layer has a line width and is stroked. The coloured layers are
                // filled, each thinner than the last but with nearly the same radius, so the
                // brightest lies along the outer edge.
                canvas.Shape(crescent, line > 0 ? Line(color, reach * line) : Fill(color));
            }
        });
    }

    /// <summary>A jagged star with splinters.</summary>
    public static void Spark(SKCanvas canvas, SKRect area, ColorSet colors, float time)
    {
        var reach = area.Width * .5f;
        // Begins at .64 of the reach, is largest at time .4, where .22 + .4 * .70 = .5, and
        // shrinks to a quarter.
        var size = reach * MathF.Sin(MathF.PI * (.22f + time * .70f));
        for (var i = 0; i < 8; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 8 + .35f);
            var (from, to) = (reach * (.34f + time * .42f), reach * (.58f + time * .34f));
            // The 1.1 keeps the width above zero at time 1, as Skia paints a stroke of width 0 as
            // a hairline. The splinters also shorten, from .24 to .16 of the reach.
            canvas.Stroke(area.MidX + cos * from, area.MidY + sin * from, area.MidX + cos * to, area.MidY + sin * to,
                Line(colors.Shine, reach * .06f * (1.1f - time)));
        }

        (SKColor Color, float Size)[] layers = [(colors.Lower, .80f), (colors.Upper, .58f), (SKColors.White, .34f)];
        for (var i = 0; i < layers.Length; i++)
        {
            using var star =
                Star(area.MidX, area.MidY, 8, size * layers[i].Size, size * layers[i].Size * (.44f + time * .1f), .2f + time * .3f);
            // Only the largest star is outlined; ink around the inner ones would separate the
            // colours.
            if (i == 0)
            {
                canvas.Shape(star, Line(Palette.Ink, reach * .11f));
            }

            canvas.Shape(star, Fill(layers[i].Color));
        }

        canvas.Thin(area.MidX, area.MidY, size * .7f, Curves.Step(.3f, .7f, time) * .8f);
    }

    /// <summary>Three cuts side by side.</summary>
    public static void Claw(SKCanvas canvas, SKRect area, ColorSet colors, float time)
    {
        var reach = area.Width * .42f;
        // The head is at the bottom by time .45, shortly after the tail starts to move at .4.
        var (head, tail) = (Math.Min(1, time * 2.2f), Curves.Step(.4f, 1.05f, time));
        for (var i = -1; i <= 1; i++)
        {
            canvas.At(area.MidX + i * reach * .48f, area.MidY + MathF.Abs(i) * reach * .10f, () =>
            {
                var (top, bottom) = (Curves.Mix(-reach, reach, tail), Curves.Mix(-reach, reach, head));
                var wide = reach * .15f * (1 - tail * .6f);
                using var cut = new SKPathBuilder();
                cut.MoveTo(0, top);
                // A quadratic curve gets halfway to its control point, so the cut bulges .85 of
                // the width to the right and .25 to the left, with sharp ends.
                cut.QuadTo(wide * 1.7f, (top + bottom) / 2, 0, bottom);
                cut.QuadTo(-wide * .5f, (top + bottom) / 2, 0, top);
                canvas.Shape(cut, Line(Palette.Ink, reach * .11f));
                canvas.Shape(cut, Fill(colors.Lower));
                // The same path, narrowed to half and shortened, serves as the bright core.
                canvas.At(wide * .12f, 0, () => canvas.Shape(cut, Fill(SKColors.White)), 0, .5f, .86f);
            }, 24);
        }
    }

    /// <summary>A bolt from above, with a different path in every frame.</summary>
    public static void Lightning(SKCanvas canvas, SKRect area, ColorSet colors, float time)
    {
        // The seed depends only on the time, so a frame that is painted again gets the same bolt.
        // Time .25 gives 28; times in the same hundredth share a path.
        var random = new Random((int)(time * 100) + 3);
        using var bolt = new SKPathBuilder();
        bolt.MoveTo(area.MidX + area.Width * .10f, area.Top + 4);
        const int Steps = 6;
        for (var i = 1; i <= Steps; i++)
        {
            // Odd steps go right and even ones left, by .02 to .28 of the width, so the bolt
            // always zigzags. The last step returns to the middle, where the strike has to land.
            var aside = i == Steps ? 0 : (i % 2 * 2 - 1) * area.Width * (.02f + random.NextSingle() * .26f);
            bolt.LineTo(area.MidX + aside, Curves.Mix(area.Top, area.Bottom - area.Height * .08f, i / (float)Steps));
        }

        var wide = area.Width * .12f * (1 - time * .6f);
        canvas.Shape(bolt, Line(colors.Upper.Fade(.45f), wide * 2.8f, wide * .5f));
        canvas.Shape(bolt, Line(Palette.Ink, wide * 1.75f));
        canvas.Shape(bolt, Line(colors.Upper, wide * 1.2f));
        canvas.Shape(bolt, Line(SKColors.White, wide * .6f));
    }

    /// <summary>Spikes of ice that shoot out of the ground and crumble.</summary>
    public static void Icicles(SKCanvas canvas, SKRect area, ColorSet colors, float time)
    {
        var foot = area.Bottom - area.Height * .10f;
        // Full height is reached at time .42, and the second factor lets the spikes sink again
        // from .75 on.
        var grown = MathF.Sqrt(Math.Min(1, time * 2.4f)) * (1 - Curves.Step(.75f, 1.08f, time));
        (float X, float Lean, float Size)[] spikes =
            [(-.34f, -.30f, .50f), (.34f, .32f, .52f), (-.16f, -.13f, .78f), (.18f, .14f, .72f), (0, 0, .98f)];
        foreach (var (x, lean, size) in spikes)
        {
            // Here left is the middle of the spike's base, which extends by wide to both sides.
            // For the central spike the full height is .80 * .98 = .78 of the area.
            var (left, height, wide) =
                (area.MidX + x * area.Width, area.Height * .80f * size * grown, area.Width * .10f * (.7f + size * .4f));
            // The lean is multiplied by the current height, so a spike keeps its slant while it
            // grows.
            var tip = left + lean * height;
            using var spike = Polygon(left - wide, foot, tip, foot - height, left + wide, foot);
            using var lit = Polygon(left - wide, foot, tip, foot - height, left - wide * .15f, foot);
            canvas.Shape(spike, Line(Palette.Ink, area.Width * .045f));
            canvas.Shape(spike, Fill(colors.Lower));
            canvas.Shape(lit, Fill(colors.Shine));
        }

        canvas.Thin(area.MidX, foot - area.Height * .35f, area.Width * .5f, Curves.Step(.15f, .5f, time) * .5f);
    }

    /// <summary>An arc that is thickest towards its head.</summary>
    private static SKPath Crescent(float radius, float thickness, float from, float to)
    {
        const int Steps = 26;
        using var path = new SKPathBuilder();
        for (var i = 0; i <= Steps; i++)
        {
            var (sin, cos) = MathF.SinCos(Curves.Mix(from, to, i / (float)Steps));
            if (i == 0)
            {
                path.MoveTo(cos * radius, sin * radius);
            }
            else
            {
                path.LineTo(cos * radius, sin * radius);
            }
        }

        for (var i = Steps; i >= 0; i--)
        {
            var part = i / (float)Steps;
            var (sin, cos) = MathF.SinCos(Curves.Mix(from, to, part));
            // The power 1.6 moves the thickest point from the middle to about .65 of the way to
            // the head. The thickness is zero at both ends. The maximum is needed because the sine
            // of the rounded pi is slightly negative, and a fractional power of that would be NaN.
            var wide = thickness * MathF.Pow(MathF.Max(0, MathF.Sin(MathF.Pow(part, 1.6f) * MathF.PI)), .8f);
            path.LineTo(cos * (radius - wide), sin * (radius - wide));
        }

        path.Close();
        return path.Detach();
    }
}
