using System.Numerics;
using SkiaSharp;

namespace Quillmoor.ContentBuilder;

/// <summary>Paints a figure in any pose and from any direction.</summary>
public sealed class FigurePainter(Materials materials)
{
    public SKBitmap Paint(FigureRecipe recipe, Pose pose, View view)
    {
        var painter = ModelPainter.Mine;
        Build(recipe, pose, view, painter.Model);
        return painter.Paint(painter.Model, view with { PixelsPerUnit = view.PixelsPerUnit * recipe.Size });
    }

    /// <summary>Paints one or more poses into square pictures of one size, as large as all of them fit.</summary>
    public SKBitmap[] PaintFitted(FigureRecipe recipe, int size, params (Pose Pose, float Turn)[] poses)
    {
        var (low, high) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        var view = new View(size, size, size, 0, 0)
        {
            // Movement hides jagged edges.
            Samples = poses.Length > 1 ? 2 : 3, Tilt = View.Portrait, Outline = MathF.Max(size * .011f, 2.4f),
        };
        foreach (var (pose, turn) in poses)
        {
            var model = ModelPainter.Mine.Model;
            Build(recipe, pose, view with { Turn = turn }, model);
            var extent = ModelPainter.Extent(model, view with { Turn = turn });
            (low, high) = (Vector2.Min(low, extent.Low), Vector2.Max(high, extent.High));
        }

        var rim = view.Outline + 2;
        var scale = (size - 2 * rim) / MathF.Max(high.X - low.X, high.Y - low.Y);
        var middle = (low + high) / 2 * scale;
        view = view with { PixelsPerUnit = scale / recipe.Size, OriginX = size / 2f - middle.X, OriginY = size / 2f + middle.Y };
        var pictures = new SKBitmap[poses.Length];
        Parallel.For(0, poses.Length, i => pictures[i] = Paint(recipe, poses[i].Pose, view with { Turn = poses[i].Turn }));
        return pictures;
    }

    /// <summary>Checks, without painting, whether a picture would show the whole figure including its outline.</summary>
    public bool Fits(FigureRecipe recipe, Pose pose, View view)
    {
        var model = ModelPainter.Mine.Model;
        Build(recipe, pose, view, model);
        var (low, high) = ModelPainter.Extent(model, view);
        var (scale, rim) = (view.PixelsPerUnit * recipe.Size, view.Outline + 1);
        return view.OriginX + low.X * scale > rim && view.OriginX + high.X * scale < view.Width - rim
            && view.OriginY - high.Y * scale > rim && view.OriginY - low.Y * scale < view.Height - rim;
    }

    private void Build(FigureRecipe recipe, Pose pose, View view, Model model)
    {
        // Heads turn slightly towards the viewer, and tilt into view when seen from behind.
        pose.HeadTurn += .42f * MathF.Sin(view.Turn);
        pose.HeadNod += .21f * (1 - MathF.Cos(view.Turn));
        model.Detail = view.PixelsPerUnit < 90 ? .7f : 1;
        FigureBuilder.Make(model, recipe, materials, pose);
    }
}
