using SkiaSharp;
using static Quillmoor.ContentBuilder.Drawing;

namespace Quillmoor.ContentBuilder;

/// <summary>Overlays for a whole screen or field: dark patterns and the holes in them.</summary>
public static class Veils
{
    /// <summary>A white shape with a soft edge; its position and size are in units, y up.</summary>
    public static void Hole(SKCanvas canvas, SKRect area, float[] at, float[] size, float corner)
    {
        var (x, y) = (area.MidX + at[0] * 100, area.MidY - at[1] * 100);
        var hole = SKRect.Create(x - size[0] * 50, y - size[1] * 50, size[0] * 100, size[1] * 100);
        canvas.Box(hole.Grow(-6), corner * 100 - 6, Fill(SKColors.White, 6));
    }

    /// <summary>A dark cloth with a pattern of quills that tiles without a seam.</summary>
    public static void Cloth(SKCanvas canvas, SKRect area)
    {
        canvas.Clear(SKColor.Parse("#2A1634"));
        var step = area.Width / 2;
        for (var i = 0; i < 5; i++)
        {
            var (x, y) = (i < 4 ? i % 2 * area.Width : step, i < 4 ? i / 2 * area.Height : step);
            canvas.At(x, y, () =>
            {
                using var feather = SKPath.ParseSvgPathData("M0 26 C-12 10 -10 -14 2 -28 C12 -12 12 10 0 26 Z");
                canvas.Shape(feather, Fill(SKColor.Parse("#3B2248")));
                canvas.Stroke(0, 34, 1, -20, Line(SKColor.Parse("#2A1634"), 2.4f));
            }, 32, area.Width / 150, area.Width / 150);
        }
    }

    /// <summary>Diagonal stripes that mark where something can be placed. They tile without a seam, too.</summary>
    public static void Stripes(SKCanvas canvas, SKRect area, ColorSet colors)
    {
        canvas.Clear(colors.Upper.Fade(.35f));
        for (var i = -1; i < 3; i++)
        {
            var left = area.Left + i * area.Width / 2;
            using var stripe = Polygon(left, area.Bottom, left + area.Width / 4, area.Bottom, left + area.Width * 5 / 4, area.Top,
                left + area.Width, area.Top);
            canvas.Shape(stripe, Fill(colors.Shine.Fade(.5f)));
        }
    }
}
