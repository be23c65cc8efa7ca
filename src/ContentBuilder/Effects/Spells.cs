/*
 * Paints magic signs, lights and cracks, one frame per call and without stored state. Most methods
 * move the origin to the middle of the area and draw around 0,0, so that parts can be repeated by
 * rotation. Only Barrier, Gust and Soul read the time; the others paint the same picture in every
 * frame, and their turning, growing or fading has to come from outside. Broad, faint strokes come
 * first and thin, bright ones last, which makes the lines glow.
 */
using SkiaSharp;
using static Quillmoor.ContentBuilder.Drawing;

namespace Quillmoor.ContentBuilder;

/// <summary>
/// Signs on the ground and lights around units. Signs are painted round, so that templates can rotate and scale them; a parent node with
/// the scale 1,0.56 lays them flat on the field.
/// </summary>
public static class Spells
{
    /// <summary>Vertical scale of a circle as seen by the field's camera.</summary>
    private const float Squash = .56f;

    /// <summary>A ring that runs outwards.</summary>
    public static void Wave(SKCanvas canvas, SKRect area, ColorSet colors, float time)
    {
        var radius = area.Width * .42f;
        var wide = area.Width * .052f;
        canvas.At(area.MidX, area.MidY, () =>
        {
            canvas.Dot(0, 0, radius, Fill(colors.Upper.Fade(.16f)));
            canvas.Dot(0, 0, radius, Line(colors.Lower.Fade(.5f), wide * 2, wide * .6f));
            canvas.Dot(0, 0, radius, Line(colors.Upper, wide));
            // Runs slightly inside the middle of the coloured ring and covers it from -.3 to +.1
            // of its width, so colour shows on both sides.
            canvas.Dot(0, 0, radius - wide * .1f, Line(SKColors.White, wide * .4f));
        });
    }

    /// <summary>A circle of signs.</summary>
    public static void RuneCircle(SKCanvas canvas, SKRect area, ColorSet colors, float time)
    {
        // Keep this even: signs with four and three points alternate, and an odd number would put
        // two of the same kind next to each other.
        const int Signs = 10;
        var radius = area.Width * .44f;
        canvas.At(area.MidX, area.MidY, () =>
        {
            canvas.Dot(0, 0, radius, Fill(colors.Upper.Fade(.20f)));
            canvas.Dot(0, 0, radius, Line(colors.Upper.Fade(.5f), radius * .22f, radius * .07f));
            canvas.Dot(0, 0, radius, Line(colors.Upper, radius * .09f));
            canvas.Dot(0, 0, radius * .985f, Line(SKColors.White.Fade(.95f), radius * .035f));
            canvas.Dot(0, 0, radius * .72f, Line(SKColors.White.Fade(.6f), radius * .025f));
            using var inner = Star(0, 0, 5, radius * .70f, radius * .27f, 0);
            canvas.Shape(inner, Line(SKColors.White.Fade(.55f), radius * .03f));
            for (var i = 0; i < Signs; i++)
            {
                canvas.At(0, 0, () =>
                {
                    // The sign is drawn at the top and the rotation takes it to its place, 36
                    // degrees per step. It reaches from .76 to .95 of the radius and so fits
                    // between the inner ring at .72 and the coloured ring, which begins at .955.
                    using var sign = Star(0, -radius * .855f, i % 2 == 0 ? 4 : 3, radius * .095f, radius * .04f);
                    canvas.Shape(sign, Fill(SKColors.White));
                }, i * 360f / Signs);
            }
        });
    }

    /// <summary>A column of light that stands on a round base and fades upwards.</summary>
    public static void Pillar(SKCanvas canvas, SKRect area, ColorSet colors, float time)
    {
        var radius = area.Width * .42f;
        // Leaves room below for half of the flattened base, plus 2 pixels.
        var foot = area.Bottom - radius * Squash - 2;
        using var outline = new SKPathBuilder();
        outline.MoveTo(area.MidX - radius, foot);
        outline.LineTo(area.MidX - radius * .94f, area.Top);
        outline.LineTo(area.MidX + radius * .94f, area.Top);
        outline.LineTo(area.MidX + radius, foot);
        // Goes from the right end through the bottom to the left end, as angles run clockwise when
        // Y points down. It starts where the last line stopped and ends where the outline began,
        // so no extra edge appears.
        outline.ArcTo(new SKRect(area.MidX - radius, foot - radius * Squash, area.MidX + radius, foot + radius * Squash), 0, 180, false);
        outline.Close();
        using var shape = outline.Detach();
        canvas.Shape(shape, Vertical(foot, area.Top, colors.Upper.Fade(.70f), colors.Shine.Fade(.30f), colors.Shine.Fade(0)));
        // The clip holds until Restore; without that call, later drawing on this canvas would be
        // cut to the pillar too.
        canvas.Save();
        canvas.ClipPath(shape, antialias: true);
        for (var i = 0; i < 4; i++)
        {
            // Puts the streaks at -.69, -.23, .23 and .69 of the radius. Every second one ends a
            // fifth of the height lower.
            var x = area.MidX + (i - 1.5f) * radius * .46f;
            canvas.Box(new SKRect(x - radius * .05f, area.Top + i % 2 * area.Height * .2f, x + radius * .05f, foot), radius * .05f,
                Vertical(foot, area.Top, SKColors.White.Fade(.55f), SKColors.White.Fade(0)));
        }

        canvas.Restore();
    }

    /// <summary>A whirl that draws things in.</summary>
    public static void Vortex(SKCanvas canvas, SKRect area, ColorSet colors, float time)
    {
        var radius = area.Width * .44f;
        canvas.At(area.MidX, area.MidY, () =>
        {
            canvas.Dot(0, 0, radius, Fill(Palette.Ink));
            canvas.Dot(0, 0, radius * .94f, Fill(colors.Edge));
            for (var arm = 0; arm < 5; arm++)
            {
                using var path = new SKPathBuilder();
                for (var i = 0; i <= 16; i++)
                {
                    // Runs from 0 at the rim to 1 in the middle. The distance falls evenly while
                    // the angle turns by 2.8 radians, about 160 degrees, which bends the arm into
                    // a spiral.
                    var part = i / 16f;
                    var (sin, cos) = MathF.SinCos(arm * MathF.Tau / 5 + part * 2.8f);
                    var point = new SKPoint(cos * radius * .9f * (1 - part), sin * radius * .9f * (1 - part));
                    if (i == 0)
                    {
                        path.MoveTo(point);
                    }
                    else
                    {
                        path.LineTo(point);
                    }
                }

                canvas.Shape(path, Line(colors.Lower, radius * .20f));
                canvas.Shape(path, Line(colors.Upper, radius * .09f));
            }

            // Covers the point where all five arms meet and overlap.
            canvas.Dot(0, 0, radius * .16f, Fill(SKColors.White));
        });
    }

    /// <summary>A bubble that protects from attacks.</summary>
    public static void Barrier(SKCanvas canvas, SKRect area, ColorSet colors, float time)
    {
        var (x, y, radius) = (area.MidX, area.MidY, area.Width * .46f);
        // Clear in the middle and densest at the rim, so that a unit inside remains visible.
        canvas.Dot(x, y, radius, Radial(x, y, radius, colors.Shine.Fade(0), colors.Upper.Fade(.10f), colors.Upper.Fade(.55f)));
        canvas.Dot(x, y, radius, Line(colors.Lower, radius * .06f));
        canvas.Dot(x, y, radius * .985f, Line(SKColors.White.Fade(.9f), radius * .025f));
        using var shine = new SKPathBuilder();
        // The reflection sits at the upper left, from 195 to 257 degrees, and slides 20 degrees
        // clockwise during the effect.
        shine.AddArc(new SKRect(x - radius * .8f, y - radius * .8f, x + radius * .8f, y + radius * .8f), 195 + time * 20, 62);
        canvas.Shape(shine, Line(SKColors.White.Fade(.85f), radius * .09f));
    }

    /// <summary>Marks a unit's target: four hooks around a ring.</summary>
    public static void Target(SKCanvas canvas, SKRect area, ColorSet colors, float time)
    {
        var radius = area.Width * .36f;
        canvas.At(area.MidX, area.MidY, () =>
        {
            using var hooks = new SKPathBuilder();
            for (var i = 0; i < 4; i++)
            {
                // Arcs from 14 to 76 degrees in each quarter leave gaps of 28 degrees around the
                // axes, where the four tips go. They are separate contours of one path, so each
                // stroke below paints all of them at once.
                hooks.AddArc(new SKRect(-radius, -radius, radius, radius), i * 90 + 14, 62);
            }

            canvas.Shape(hooks, Line(Palette.Ink, radius * .32f));
            canvas.Shape(hooks, Line(colors.Lower, radius * .19f));
            canvas.Shape(hooks, Line(colors.Shine, radius * .06f));
            for (var i = 0; i < 4; i++)
            {
                canvas.At(0, 0, () =>
                {
                    // Points inwards: the tip is at .62 of the radius and the base at 1.14,
                    // outside the ring.
                    using var tip = Polygon(radius * .62f, 0, radius * 1.14f, -radius * .17f, radius * 1.14f, radius * .17f);
                    canvas.Shape(tip, Line(Palette.Ink, radius * .12f));
                    canvas.Shape(tip, Fill(colors.Upper));
                }, i * 90);
            }
        });
    }

    /// <summary>Lines of wind that blow to the right; the frames loop.</summary>
    public static void Gust(SKCanvas canvas, SKRect area, ColorSet colors, float time)
    {
        for (var i = 0; i < 5; i++)
        {
            var life = Curves.Fraction(time + i * .23f);
            var y = area.Top + area.Height * (.14f + i * .18f);
            var from = area.Left + area.Width * (.02f + life * .36f);
            var length = area.Width * (.34f + i * 3 % 4 * .06f);
            using var path = new SKPathBuilder();
            path.MoveTo(from, y);
            path.CubicTo(from + length * .5f, y - 4, from + length * .9f, y + 4, from + length, y);
            if (i % 2 == 0)
            {
                path.CubicTo(from + length * 1.3f, y - 3, from + length * 1.22f, y - area.Height * .15f, from + length * 1.06f,
                    y - area.Height * .08f);
            }

            // Zero at both ends of a life, which hides the jump from the right back to the left.
            var fade = MathF.Sin(life * MathF.PI);
            canvas.Shape(path, Line(colors.Lower.Fade(.7f * fade), area.Height * .060f));
            canvas.Shape(path, Line(SKColors.White.Fade(fade), area.Height * .030f));
        }
    }

    /// <summary>A small ghost that rises from a fallen unit.</summary>
    public static void Soul(SKCanvas canvas, SKRect area, ColorSet colors, float time)
    {
        // Back at its first value at time 1, so the frames can loop.
        var sway = MathF.Sin(time * MathF.Tau) * 5;
        var scale = area.Width / 100;
        canvas.At(area.Left, area.Top, () =>
        {
            // Only points of the lower hem contain the sway; the head and the face stay still. The
            // invariant format matters: a culture with decimal commas would write 62.5 as 62,5,
            // which path data reads as two numbers.
            using var body = SKPath.ParseSvgPathData(FormattableString.Invariant(
                $"M50 12 C76 12 82 38 78 58 C75 76 {62 + sway} 84 {56 + sway} 97 C{52 + sway} 90 {48 + sway} 92 {42 + sway} 88 C{34 + sway} 82 24 74 22 56 C19 36 26 12 50 12 Z"));
            canvas.Shape(body, Line(colors.Upper.Fade(.5f), 16, 5));
            canvas.Shape(body, Line(Palette.Ink, 6));
            canvas.Shape(body, Vertical(12, 97, SKColors.White, colors.Shine, colors.Upper));
            canvas.Oval(40, 42, 4.6f, 7.4f, Fill(Palette.Ink));
            canvas.Oval(60, 42, 4.6f, 7.4f, Fill(Palette.Ink));
            canvas.Oval(50, 57, 4, 3, Fill(Palette.Ink));
        }, 0, scale, scale);
    }

    /// <summary>Cracked ground that stays for a while.</summary>
    public static void Crack(SKCanvas canvas, SKRect area, ColorSet colors, float time) => canvas.At(area.MidX, area.MidY, () =>
    {
        // The fixed seed gives the same cracks in every frame; otherwise they would jump. The
        // numbers are used in a fixed order, one for the direction and four for the bends of each
        // line, so an extra call changes all cracks after it.
        var random = new Random(4);
        var radius = area.Width * .44f;
        canvas.Dot(0, 0, radius * .55f, Fill(Palette.Ink.Fade(.30f), radius * .14f));
        for (var i = 0; i < 9; i++)
        {
            using var line = new SKPathBuilder();
            line.MoveTo(0, 0);
            // The lines are 40 degrees apart and turn by at most .4 radians, about 23 degrees, so
            // their main directions keep their order.
            var angle = i * MathF.Tau / 9 + random.NextSingle() * .4f;
            for (var step = 1; step <= 4; step++)
            {
                var (sin, cos) = MathF.SinCos(angle + (random.NextSingle() - .5f) * .6f);
                line.LineTo(cos * radius * step / 4, sin * radius * step / 4);
            }

            canvas.Shape(line, Line(Palette.Ink.Fade(.8f), radius * .07f));
            canvas.Shape(line, Line(colors.Upper.Fade(.7f), radius * .02f));
        }
    });
}
