using SkiaSharp;
using static Quillmoor.ContentBuilder.Drawing;

namespace Quillmoor.ContentBuilder;

/// <summary>Keeps large effects from hiding those who are struck by them.</summary>
public static class Thinning
{
    /// <summary>Takes a part of the colour out of an effect's middle. Its rim stays as strong as it is.</summary>
    public static void Thin(this SKCanvas canvas, float x, float y, float radius, float part)
    {
        var gone = SKColors.Black.Fade(part);
        var paint = Radial(x, y, radius, gone, gone, SKColors.Transparent);
        paint.BlendMode = SKBlendMode.DstOut;
        canvas.Dot(x, y, radius, paint);
    }
}
