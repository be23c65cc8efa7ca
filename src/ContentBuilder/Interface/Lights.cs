/*
 * Paints light as stacked layers, mostly in white that fades to nothing, so that no hard edge
 * shows. Soft shapes are inset from their area to leave room for the blur, while rays and stars
 * are built as paths around its middle. The round shapes take their radius from the width alone
 * and so expect a square area.
 */
using SkiaSharp;
using static Quillmoor.ContentBuilder.Drawing;

namespace Quillmoor.ContentBuilder;

/// <summary>Shapes without outlines that templates tint, stretch and animate: glows, shadows, rays and sparkles.</summary>
public static class Lights
{
    public static void Glow(SKCanvas canvas, SKRect area)
    {
        // The steps of opacity shrink towards the rim, which gives a bright core and a long, faint
        // tail.
        var radius = area.Width / 2;
        canvas.Dot(area.MidX, area.MidY, radius, Radial(area.MidX, area.MidY, radius,
            SKColors.White, SKColors.White.Fade(.62f), SKColors.White.Fade(.26f), SKColors.White.Fade(.07f), SKColors.White.Fade(0)));
    }

    /// <summary>A soft box, used as a glow behind a part or as its shadow.</summary>
    public static void Halo(SKCanvas canvas, SKRect area, SKColor color)
    {
        canvas.Box(area.Grow(-15), 20, Fill(color.Fade(.85f), 7));
        canvas.Box(area.Grow(-18), 18, Fill(color));
    }

    /// <summary>The border of an area on the ground, shining like the rings there.</summary>
    public static void Zone(SKCanvas canvas, SKRect area, ColorSet colors)
    {
        const float Radius = 24;
        // The widest line reaches 9 units past this border, which leaves 11 of the 20 for its soft
        // edge.
        var border = area.Grow(-20);
        canvas.Box(border, Radius, Fill(colors.Upper.Fade(.10f)));
        canvas.Box(border, Radius, Line(colors.Lower.Fade(.5f), 18, 7));
        canvas.Box(border, Radius, Line(colors.Upper, 10));
        canvas.Box(border, Radius, Line(SKColors.White, 4.4f));
    }

    public static void Rays(SKCanvas canvas, SKRect area, SKColor color)
    {
        const int Count = 12;
        // A corner is at most .71 of the longer side away from the middle, so rays of this length
        // cover the corners too. They run past the area, and nothing here clips them.
        var reach = Math.Max(area.Width, area.Height);
        for (var i = 0; i < Count; i++)
        {
            var from = MathF.SinCos(i * MathF.Tau / Count + .13f);
            // Each ray takes half of its 30 degree step, so rays and gaps are equally wide.
            var to = MathF.SinCos((i + .5f) * MathF.Tau / Count + .13f);
            using var ray = Polygon(area.MidX, area.MidY, area.MidX + from.Cos * reach, area.MidY + from.Sin * reach,
                area.MidX + to.Cos * reach, area.MidY + to.Sin * reach);
            canvas.Shape(ray, Fill(color));
        }

        canvas.Box(area, 0, Radial(area.MidX, area.MidY, reach * .55f, SKColors.White.Fade(.47f), SKColors.White.Fade(0)));
    }

    /// <summary>Rays that fade outwards, for turning slowly behind a prize.</summary>
    public static void Sunburst(SKCanvas canvas, SKRect area)
    {
        // The count must be even: wide and narrow rays take turns, and an odd count would put two
        // wide ones side by side.
        const int Count = 14;
        var radius = area.Width / 2;
        using var rays = new SKPathBuilder();
        for (var i = 0; i < Count; i++)
        {
            var width = i % 2 == 0 ? .15f : .09f;
            var from = MathF.SinCos(i * MathF.Tau / Count - width);
            var to = MathF.SinCos(i * MathF.Tau / Count + width);
            using var ray = Polygon(area.MidX, area.MidY, area.MidX + from.Cos * radius, area.MidY + from.Sin * radius,
                area.MidX + to.Cos * radius, area.MidY + to.Sin * radius);
            rays.AddPath(ray);
        }

        // All rays form one path under one gradient. It reaches zero at the radius, which hides
        // their straight outer ends.
        canvas.Shape(rays, Radial(area.MidX, area.MidY, radius, SKColors.White, SKColors.White.Fade(.55f), SKColors.White.Fade(0)));
    }

    public static void Ring(SKCanvas canvas, SKRect area)
    {
        // The 9 unit line reaches 4.5 units outwards, so 5.5 of the 10 remain for its softness.
        var radius = area.Width / 2 - 10;
        canvas.Dot(area.MidX, area.MidY, radius, Line(SKColors.White.Fade(.5f), 9, 3.2f));
        canvas.Dot(area.MidX, area.MidY, radius, Line(SKColors.White, 4.2f));
    }

    public static void Sparkle(SKCanvas canvas, SKRect area)
    {
        var (x, y, radius) = (area.MidX, area.MidY, area.Width / 2);
        canvas.Dot(x, y, radius * .6f, Radial(x, y, radius * .6f, SKColors.White.Fade(.5f), SKColors.White.Fade(0)));
        using var star = new SKPathBuilder();
        star.MoveTo(x, y - radius);
        // The control point close to the middle pulls the side inwards: halfway along, it is .31
        // of the radius from both axes, where a straight side would be at .5.
        star.QuadTo(x + radius * .12f, y - radius * .12f, x + radius, y);
        star.QuadTo(x + radius * .12f, y + radius * .12f, x, y + radius);
        star.QuadTo(x - radius * .12f, y + radius * .12f, x - radius, y);
        star.QuadTo(x - radius * .12f, y - radius * .12f, x, y - radius);
        canvas.Shape(star, Fill(SKColors.White));
    }
}
