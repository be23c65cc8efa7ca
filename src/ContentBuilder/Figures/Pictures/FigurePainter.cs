using SkiaSharp;

namespace Quillmoor.ContentBuilder;

/// <summary>Paints a figure in any pose from any side.</summary>
public sealed class FigurePainter(Materials materials)
{
    public SKBitmap Paint(FigureRecipe recipe, Pose pose, View view)
    {
        // Heads turn a little towards the viewer, and nod into view when seen from behind.
        pose.HeadTurn += .42f * MathF.Sin(view.Turn);
        pose.HeadNod += .21f * (1 - MathF.Cos(view.Turn));

        var painter = ModelPainter.Mine;
        painter.Model.Detail = view.PixelsPerUnit < 90 ? .7f : 1;
        FigureBuilder.Make(painter.Model, recipe, materials, pose);
        return painter.Paint(painter.Model, view with { PixelsPerUnit = view.PixelsPerUnit * recipe.Size });
    }
}
