using SkiaSharp;
using static Quillmoor.ContentBuilder.Drawing;

namespace Quillmoor.ContentBuilder;

/// <summary>Keeps large effects from hiding the units they hit.</summary>
public static class Thinning
{
    /// <summary>Makes the middle of an effect more transparent. Its rim keeps its strength.</summary>
    public static void Thin(this SKCanvas canvas, float x, float y, float radius, float part)
    {
        var gone = SKColors.Black.Fade(part);
        var paint = Radial(x, y, radius, gone, gone, SKColors.Transparent);
        paint.BlendMode = SKBlendMode.DstOut;
        canvas.Dot(x, y, radius, paint);
    }
}
