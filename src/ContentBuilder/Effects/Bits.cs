/*
 * Paints one small particle per call: a ball, a splinter, a feather, a petal or a strip of paper.
 * The methods share the parameter list of EffectPainter but do not read the time, so a particle
 * looks the same in every frame and its flight has to come from the caller. Except for the ball,
 * they draw on a grid of 100 units that is scaled by the area's width on both axes. Ink goes down
 * first, as the colours painted over it leave just a rim.
 */
using SkiaSharp;
using static Quillmoor.ContentBuilder.Drawing;

namespace Quillmoor.ContentBuilder;

/// <summary>Single particles for effects that scatter many of them.</summary>
public static class Bits
{
    public static void Dot(SKCanvas canvas, SKRect area, ColorSet colors, float time)
    {
        // The ink disc comes to .40 * 1.2 = .48 of the width, so it stays inside a square area.
        var radius = area.Width * .40f;
        canvas.Dot(area.MidX, area.MidY, radius * 1.2f, Fill(Palette.Ink));
        canvas.Dot(area.MidX, area.MidY, radius, Fill(colors.Lower));
        // The offset of about .26 radii plus the size of .62 gives .88, so the light spot never
        // crosses the rim.
        canvas.Dot(area.MidX - radius * .16f, area.MidY - radius * .2f, radius * .62f, Fill(colors.Upper));
    }

    /// <summary>A splinter of stone, wood or ice.</summary>
    public static void Shard(SKCanvas canvas, SKRect area, ColorSet colors, float time)
    {
        var scale = area.Width / 100;
        canvas.At(area.Left, area.Top, () =>
        {
            using var shard = Polygon(18, 60, 38, 18, 74, 24, 84, 62, 52, 84);
            // Shares three corners with the shard; the fourth, 54,50, lies inside it and leaves
            // the lower right side dark.
            using var lit = Polygon(18, 60, 38, 18, 74, 24, 54, 50);
            canvas.Shape(shard, Line(Palette.Ink, 16));
            canvas.Shape(shard, Fill(colors.Lower));
            canvas.Shape(lit, Fill(colors.Upper));
        }, 0, scale, scale);
    }

    public static void Feather(SKCanvas canvas, SKRect area, ColorSet colors, float time)
    {
        var scale = area.Width / 100;
        canvas.At(area.Left, area.Top, () =>
        {
            using var vane = SKPath.ParseSvgPathData("M22 78 C18 48 42 18 82 14 C84 48 62 74 32 80 Z");
            canvas.Shape(vane, Line(Palette.Ink, 12));
            canvas.Shape(vane, Fill(colors.Upper));
            // Drawn last to lie over the vane; it starts at 14,88, outside the vane, and so forms
            // the bare quill.
            canvas.Stroke(14, 88, 70, 28, Line(colors.Edge, 5));
        }, 0, scale, scale);
    }

    public static void Petal(SKCanvas canvas, SKRect area, ColorSet colors, float time)
    {
        var scale = area.Width / 100;
        canvas.At(area.Left, area.Top, () =>
        {
            using var petal = SKPath.ParseSvgPathData("M50 88 C14 66 18 22 44 14 L50 24 L56 14 C82 22 86 66 50 88 Z");
            canvas.Shape(petal, Line(Palette.Ink, 11));
            // The gradient runs from 14 to 88, the top and bottom of the path.
            canvas.Shape(petal, Vertical(14, 88, colors.Shine, colors.Upper, colors.Lower));
        }, 0, scale, scale);
    }

    /// <summary>A curl of paper for festive moments.</summary>
    public static void Streamer(SKCanvas canvas, SKRect area, ColorSet colors, float time)
    {
        var scale = area.Width / 100;
        canvas.At(area.Left, area.Top, () =>
        {
            using var band = Polygon(20, 34, 70, 16, 82, 58, 32, 78);
            canvas.Shape(band, Line(Palette.Ink, 10));
            canvas.Shape(band, Fill(colors.Upper));
            using var fold = Polygon(20, 34, 70, 16, 74, 30, 24, 48);
            canvas.Shape(fold, Fill(colors.Shine));
        }, 0, scale, scale);
    }
}
