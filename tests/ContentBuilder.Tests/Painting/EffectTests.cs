using SkiaSharp;

namespace Quillmoor.ContentBuilder.Tests;

public sealed class EffectTests
{
    /// <summary>A large burst lasts half a second; players have to find the struck unit again before its end.</summary>
    [Theory]
    [InlineData("blast")]
    [InlineData("puff")]
    [InlineData("icicles")]
    [InlineData("spark")]
    public void Struck_units_are_visible_through_a_burst(string kind)
    {
        using var picture = new SKBitmap(200, 200, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(picture);
        canvas.Clear(SKColors.Transparent);
        Assert.True(EffectKinds.TryFind(kind, out var paint));

        paint(canvas, SKRect.Create(200, 200), new ColorSet(SKColors.White, SKColors.Yellow, SKColors.Orange, SKColors.Red), .6f);

        Assert.InRange(picture.GetPixel(100, 100).Alpha, 20, 150);
    }
}
