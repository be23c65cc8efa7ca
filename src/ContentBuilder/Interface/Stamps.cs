/*
 * Paints one frame of a looping sticker: a turning starburst, a unit's face rising out of it, and
 * a small icon at the upper right. One sine of the time drives all swaying, so the frames at 0 and
 * 1 match.
 */
using SkiaSharp;
using static Quillmoor.ContentBuilder.Drawing;

namespace Quillmoor.ContentBuilder;

/// <summary>Faces that players send each other in a battle; they need no words.</summary>
public static class Stamps
{
    /// <param name="time">Position in the loop of frames, from 0 to 1.</param>
    public static void Stamp(SKCanvas canvas, SKRect area, ColorSet colors, RecipeLine line, PaintBox box, float time)
    {
        var swing = MathF.Sin(time * MathF.Tau);
        var (x, y, radius) = (area.MidX, area.MidY + area.Height * .03f, area.Width * .42f);
        // Over one loop the star turns by a twelfth of a circle, one step of its 12, so it ends
        // looking as it began.
        using var burst = Star(x, y, 12, radius * (1.08f + swing * .03f), radius * .93f, time * MathF.Tau / 12);
        canvas.Shape(burst, Line(Palette.Ink, 7));
        canvas.Shape(burst, Vertical(y - radius, y + radius, colors.Upper, colors.Lower));
        canvas.Dot(x, y, radius * .84f, Fill(colors.Shine.Fade(.75f)));

        // Bitmaps are requested in device pixels: at a scale of 2, a side of 94 asks for 188.
        var sharpness = canvas.TotalMatrix.ScaleX;
        var side = area.Width * .94f;
        using (var face = box.Cast.Face((int)line.Number("unit"), line.Word("pose", "rest"), (int)(side * sharpness), swing * 7,
            line.Number("zoom", 1)))
        {
            canvas.Save();
            using var outline = new SKPathBuilder();
            // Above the centre the face may leave the circle; below it, the circle cuts the face
            // off.
            outline.AddRect(new SKRect(area.Left, area.Top, area.Right, y));
            outline.AddCircle(x, y, radius * .90f);
            using var inside = outline.Detach();
            canvas.ClipPath(inside, antialias: true);
            canvas.DrawBitmap(face, SKRect.Create(x - side / 2, area.Top + MathF.Abs(swing) * 4, side, side), SKSamplingOptions.Default);
            canvas.Restore();
        }

        var size = area.Width * (.34f + swing * .03f);
        using var sign = box.Things.Icon(line.Word("thing"), (int)(size * sharpness), line.Word);
        // The icon is drawn around the origin so that it tilts about its own centre.
        canvas.At(area.Right - size * .56f, area.Top + size * .60f,
            () => canvas.DrawBitmap(sign, SKRect.Create(-size / 2, -size / 2, size, size), SKSamplingOptions.Default), swing * 9);
    }
}
