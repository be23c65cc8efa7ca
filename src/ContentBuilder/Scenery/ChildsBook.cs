/*
 * Draws an open book and gives other code the means to scribble on its pages. Open stacks the
 * cover, the leaves and the shade of the fold, with Page giving the outline of each leaf. Crayon
 * scatters dots along a curve, and ColorIn fills a shape by sending one long zigzag through Crayon
 * under a clip. Chance is seeded by the number of points, so a drawing comes out the same each
 * time.
 */
using System.Numerics;
using SkiaSharp;
using static Quillmoor.ContentBuilder.Drawing;

namespace Quillmoor.ContentBuilder;

/// <summary>An open book, and what a child has drawn in it.</summary>
public static class ChildsBook
{
    /// <summary>Two pages that bend towards the fold in their middle.</summary>
    public static void Open(SKCanvas canvas, SKRect area)
    {
        const float Leaves = 5;
        canvas.Box(area.Grow(26, 6, 26, 34), 24, Fill(Palette.Ink.Fade(.45f), 14));
        canvas.Box(area.Grow(21, 11, 21, 25), 20, Fill(Palette.Ink));
        canvas.Box(area.Grow(17, 7, 17, 21), 17, Vertical(area.Top, area.Bottom, Palette.Violet, Palette.Plum));
        // Goes from the lowest leaf, which peeks out by 13, up to the top page at 0, because each
        // leaf covers most of the one below.
        for (var leaf = Leaves; leaf >= 0; leaf--)
        {
            foreach (var side in new[] { -1, 1 })
            {
                using var page = Page(area, side, leaf * 2.6f);
                canvas.Shape(page, Fill(leaf == 0 ? Palette.Cream : leaf % 2 == 0 ? Palette.Parchment : Palette.Sand));
                canvas.Shape(page, Line(Palette.Ink.Fade(leaf is 0 or Leaves ? .9f : .25f), leaf == Leaves ? 5 : 2));
            }
        }

        const float Fold = 120;
        foreach (var side in new[] { -1, 1 })
        {
            using var page = Page(area, side, 0);
            using var shade = Fill(SKColors.White);
            // The shade runs from the fold outwards and has faded to nothing after 120; side turns
            // its direction for the left page.
            shade.Shader = SKShader.CreateLinearGradient(new SKPoint(area.MidX, 0), new SKPoint(area.MidX + (side * Fold), 0),
                [Palette.Wood.Fade(.55f), Palette.Sand.Fade(.3f), Palette.Sand.Fade(0)], SKShaderTileMode.Clamp);
            canvas.DrawPath(page, shade);
        }
    }

    /// <summary>A waxy stroke through all points. The paper's grain stays free of it.</summary>
    public static void Crayon(SKCanvas canvas, Vector3[] points, float width, SKColor color)
    {
        const float Grain = 2.6f;
        const int GrainsAcross = 5;
        var random = new Random(points.Length);
        var length = points.Zip(points.Skip(1), Vector3.Distance).Sum();
        // Each unit of length gets five grains. With a length of 0 the loop does not run, so
        // nothing is divided by 0.
        for (var passed = 0f; passed < length; passed++)
        {
            var place = Curves.Through(points, passed / length);
            for (var i = 0; i < GrainsAcross; i++)
            {
                var (sin, cos) = MathF.SinCos(random.NextSingle() * Curves.Turn);
                // The square root spreads the grains evenly over the round tip; without it they
                // would crowd in the middle.
                var away = width / 2 * MathF.Sqrt(random.NextSingle());
                var (x, y) = (place.X + (cos * away), place.Y + (sin * away));
                // The noise depends on the place on the canvas and not on the stroke, so strokes
                // that cross leave the same spots of paper bare.
                if (Noise.Smooth(x / Grain, y / Grain) > .33f)
                {
                    canvas.Dot(x, y, .8f + (random.NextSingle() * 1.1f), Fill(color.Fade(.8f)));
                }
            }
        }
    }

    /// <summary>Colours a shape in: one long stroke to and fro, which the shape's outline cuts off.</summary>
    public static void ColorIn(SKCanvas canvas, Vector3[] outline, float width, SKColor color)
    {
        using var shape = Polygon([.. outline.SelectMany(point => new[] { point.X, point.Y })]);
        var area = shape.Bounds;
        var way = new List<Vector3>();
        // Strokes lean to the right by a third of the height plus the width, so the first starts
        // that third further left to reach the upper left corner.
        for (var x = area.Left - (area.Height / 3); x < area.Right; x += width * 1.7f)
        {
            way.Add(new Vector3(x, area.Bottom, 0));
            way.Add(new Vector3(x + (area.Height / 3) + width, area.Top, 0));
        }

        canvas.Save();
        canvas.ClipPath(shape, antialias: true);
        Crayon(canvas, [.. way], width, color);
        canvas.Restore();
    }

    /// <param name="side">-1 for the left page.</param>
    /// <param name="lower">How far the leaf peeks out below those above it.</param>
    private static SKPath Page(SKRect area, int side, float lower)
    {
        const float Bend = 13;
        var (fold, edge) = (area.MidX, (side < 0 ? area.Left - lower : area.Right + lower));
        using var page = new SKPathBuilder();
        page.MoveTo(fold, area.Top + Bend);
        // The distance from fold to edge is negative for the left page, so the same formula bends
        // both pages.
        page.QuadTo(fold + ((edge - fold) * .3f), area.Top - Bend, edge, area.Top);
        page.LineTo(edge, area.Bottom + lower);
        page.QuadTo(fold + ((edge - fold) * .3f), area.Bottom - Bend + lower, fold, area.Bottom + Bend + lower);
        page.Close();
        return page.Detach();
    }
}
