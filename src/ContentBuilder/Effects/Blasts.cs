/*
 * Paints single frames of explosions, smoke, fire and water, each worked out from the time alone,
 * so frames can be painted in any order. Blast, Puff and Splash build a list of balls and hand it
 * to Puffs.Draw, which gives them one common outline and leaves out balls that have become too
 * small. Flame stacks paths from Tongue, and Bubbles paints its discs directly. Remainders such as
 * i * 7 % 5 vary sizes without a random generator, so a ball keeps its size factor from frame to
 * frame.
 */
using SkiaSharp;
using static Quillmoor.ContentBuilder.Drawing;

namespace Quillmoor.ContentBuilder;

/// <summary>Explosions, fire, smoke and water.</summary>
public static class Blasts
{
    private static readonly SKColor Soot = SKColor.Parse("#8F4A62");
    private static readonly SKColor Smoke = SKColor.Parse("#C9A9A4");

    /// <summary>A flash, a fireball, then smoke that breaks up. After the flash, units inside it are visible again.</summary>
    public static void Blast(SKCanvas canvas, SKRect area, ColorSet colors, float time)
    {
        var (x, y, reach) = (area.MidX, area.MidY + area.Height * .06f, area.Width * .5f);
        // The flash grows from .5 to .9 of the reach and is the whole picture until .2. The return
        // also protects the root below, which would be NaN for an earlier time.
        if (time < .2f)
        {
            using var flash = Star(x, y, 9, reach * (.5f + time * 2), reach * (.26f + time), .2f);
            canvas.Shape(flash, Line(colors.Edge, reach * .10f));
            canvas.Shape(flash, Fill(colors.Upper));
            canvas.Dot(x, y, reach * (.24f + time * .8f), Fill(SKColors.White));
            return;
        }

        var grown = MathF.Sqrt((time - .2f) / .8f);
        // Painted before the balls, so that the fireball covers the inner ends of the rays.
        Rays(canvas, x, y, reach, colors, time);
        var size = reach * (.42f + grown * .34f);
        var thin = 1 - Curves.Step(.55f, 1, time);
        var balls = new List<Ball>();
        for (var i = 0; i < 11; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 11 + .3f);
            var away = size * (.66f + grown * .30f);
            // The remainder runs 0, 2, 4, 1, 3 and so on, which gives radii from .34 to .46 of the
            // size before thinning. The factor .74 flattens the ring, and the last term of Y lifts
            // it as it grows.
            balls.Add(new Ball(x + cos * away, y + sin * away * .74f - grown * reach * .10f, size * (.34f + i * 7 % 5 * .03f) * thin));
        }

        // Fills the middle of the ring; once it is gone, the cloud opens up there.
        if (time < .66f)
        {
            balls.Add(new Ball(x, y - size * .2f, size * .74f));
        }

        var cool = Curves.Step(.45f, .8f, time);
        // Colours go from the outermost layer to the innermost, and all of them shift from fire to
        // smoke by the same amount.
        Puffs.Draw(canvas, balls, reach * .035f, .6f,
            Palette.Mix(Soot, Smoke, cool), Palette.Mix(colors.Edge, Smoke, cool), Palette.Mix(colors.Lower, Palette.Parchment, cool),
            Palette.Mix(colors.Upper, Palette.Cream, cool), Palette.Mix(colors.Shine, SKColors.White, cool));
        canvas.Thin(x, y - size * .1f, size * 1.1f, Curves.Step(.1f, .5f, time) * .8f);
    }

    /// <summary>Dust or smoke that swells and shrinks.</summary>
    public static void Puff(SKCanvas canvas, SKRect area, ColorSet colors, float time)
    {
        var reach = area.Width * .5f;
        var spread = reach * (.24f + MathF.Sqrt(time) * .42f);
        // The sine starts at .54, peaks at time .4, where .18 + .4 * .80 = .5, and ends near .06,
        // so the cloud swells quickly and has almost vanished in the last frame.
        var size = reach * .40f * MathF.Sin(MathF.PI * (.18f + time * .80f));
        var balls = Enumerable.Range(0, 7).Select(i =>
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 7 + .5f);
            return new Ball(area.MidX + cos * spread, area.MidY + sin * spread * .56f - time * reach * .18f,
                size * (.72f + i * 3 % 4 * .12f));
        }).ToList();
        if (time < .6f)
        {
            balls.Add(new Ball(area.MidX, area.MidY - time * reach * .18f, size * .9f));
        }

        Puffs.Draw(canvas, balls, reach * .04f, .1f, colors.Lower, colors.Upper, colors.Shine);
        canvas.Thin(area.MidX, area.MidY - time * reach * .18f, spread + size, Curves.Step(0, .3f, time) * .7f);
    }

    /// <summary>A tongue of fire; its frames loop.</summary>
    public static void Flame(SKCanvas canvas, SKRect area, ColorSet colors, float time)
    {
        // Sine and cosine over a full turn have the same values at time 0 and 1, which closes the
        // loop.
        var (sway, lift) = (MathF.Sin(time * MathF.Tau), MathF.Cos(time * MathF.Tau));
        var scale = area.Width / 100;
        canvas.At(area.MidX, area.Bottom - area.Height * .06f, () =>
        {
            (SKColor Color, float Size)[] layers = [(colors.Edge, 1), (colors.Lower, .80f), (colors.Upper, .56f), (colors.Shine, .32f)];
            // Only the largest tongue gets an outline. The smaller ones start from the same point
            // at the bottom and are painted on top, so the brightest colour ends up low in the
            // middle.
            using (var rim = Tongue(1, sway, lift))
            {
                canvas.Shape(rim, Line(Palette.Ink, 7));
            }

            foreach (var (color, size) in layers)
            {
                using var tongue = Tongue(size, sway, lift);
                canvas.Shape(tongue, Fill(color));
            }
        }, 0, scale, scale);
    }

    /// <summary>Water that leaps up and falls in drops.</summary>
    public static void Splash(SKCanvas canvas, SKRect area, ColorSet colors, float time)
    {
        var reach = area.Width * .5f;
        var ground = area.Bottom - area.Height * .24f;
        var fade = 1 - Curves.Step(.6f, 1, time);
        canvas.At(area.MidX, ground, () => canvas.Dot(0, 0, reach * (.3f + time * .55f), Line(colors.Shine.Fade(fade), reach * .07f)), 0, 1,
            .5f);
        var balls = Enumerable.Range(0, 11).Select(i =>
        {
            var side = (i - 5) / 5f;
            var flight = time * (1.7f + i * 3 % 4 * .16f);
            // A parabola that returns to the ground at a flight of 1.9 / 1.2, about 1.58. A drop
            // with the factor 1.7 thus lands at time .93, one with 2.18 at .73. Drops in the
            // middle leap highest: 1.25 against .75 at the sides.
            var height = (flight * 1.9f - flight * flight * 1.2f) * reach * (1.25f - side * side * .5f);
            // A drop at or below the ground gets radius 0, which makes Puffs.Draw skip it.
            var radius = reach * (.08f + i * 5 % 3 * .035f) * (height > 0 ? 1 : 0);
            return new Ball(area.MidX + side * reach * (.16f + time * .75f), ground - height, radius);
        }).ToList();
        // The column of water in the middle: one ball shrinks at the ground while the other shoots
        // up.
        if (time < .45f)
        {
            balls.Add(new Ball(area.MidX, ground - reach * .12f, reach * .34f * (1 - time)));
            balls.Add(new Ball(area.MidX, ground - reach * (.2f + time * 1.1f), reach * .2f));
        }

        Puffs.Draw(canvas, balls, reach * .045f, 0, colors.Lower, colors.Upper, colors.Shine);
    }

    /// <summary>Bubbles that rise and burst; the frames loop.</summary>
    public static void Bubbles(SKCanvas canvas, SKRect area, ColorSet colors, float time)
    {
        for (var i = 0; i < 6; i++)
        {
            // Every bubble is at a different point of its life, and whole steps of time lead back
            // to the same picture.
            var life = Curves.Fraction(time + i * .37f);
            // i * 5 % 6 yields each of 0 to 5 once, so no two bubbles share a column.
            var x = area.Left + area.Width * (.18f + i * 5 % 6 * .13f) + MathF.Sin(life * 6 + i) * area.Width * .03f;
            var y = area.Bottom - area.Height * (.12f + life * .72f);
            // The clamp takes hold at a life of about .77 and keeps the bubble at 45 percent of
            // its full size, so it bursts at the top instead of shrinking to nothing.
            var radius = area.Width * (.045f + i * 7 % 4 * .014f) * MathF.Sin(MathF.PI * Math.Clamp(life * 1.1f, 0, .85f));
            canvas.Dot(x, y, radius + area.Width * .018f, Fill(Palette.Ink));
            canvas.Dot(x, y, radius, Fill(colors.Lower));
            canvas.Dot(x - radius * .2f, y - radius * .25f, radius * .55f, Fill(colors.Upper));
            canvas.Dot(x - radius * .35f, y - radius * .4f, radius * .22f, Fill(SKColors.White));
        }
    }

    /// <summary>
    /// Paints nine wedges with their base near the fireball and their point outside. The base moves
    /// outwards with time but has only reached .65 at time .6, while the points lie at .80 or
    /// beyond, so a wedge does not turn inside out before it fades.
    /// </summary>
    private static void Rays(SKCanvas canvas, float x, float y, float reach, ColorSet colors, float time)
    {
        var fade = 1 - Curves.Step(.3f, .6f, time);
        for (var i = 0; i < 9 && fade > 0; i++)
        {
            var angle = i * MathF.Tau / 9 + .2f;
            var (from, to) = (reach * (.35f + time * .5f), reach * (.80f + i * 5 % 3 * .08f));
            var (sin, cos) = MathF.SinCos(angle);
            var (wideSin, wideCos) = MathF.SinCos(angle + .09f);
            var (lowSin, lowCos) = MathF.SinCos(angle - .09f);
            using var ray =
                Polygon(x + lowCos * from, y + lowSin * from, x + cos * to, y + sin * to, x + wideCos * from, y + wideSin * from);
            canvas.Shape(ray, Fill(colors.Upper.Fade(fade)));
        }
    }

    /// <summary>
    /// Builds a flame that stands on 0,0 and rises towards negative Y. The caller must dispose of
    /// the path. Width and height follow the size, but the sway does not, so small inner tongues
    /// bend more strongly for their size.
    /// </summary>
    private static SKPath Tongue(float size, float sway, float lift)
    {
        var (wide, high) = (34 * size, 84 * size + lift * 5 * size);
        using var path = new SKPathBuilder();
        path.MoveTo(0, 0);
        path.CubicTo(-wide * 1.25f, -2, -wide * 1.2f, -high * .45f, -wide * .35f + sway * 5, -high * .62f);
        path.QuadTo(-wide * .30f + sway * 8, -high * .85f, sway * 13, -high);
        path.QuadTo(wide * .28f + sway * 4, -high * .72f, wide * .48f - sway * 3, -high * .58f);
        path.CubicTo(wide * 1.3f, -high * .36f, wide * 1.2f, -2, 0, 0);
        path.Close();
        return path.Detach();
    }
}
