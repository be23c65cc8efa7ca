using Quillmoor.Engine;
using SkiaSharp;

namespace Quillmoor.Benchmarks;

/// <summary>Placeholders with the size and transparency of the game's art, so that benchmarks need no built content.</summary>
internal static class BattleArt
{
    public const int Frames = 8;
    public const int Facings = 7;

    private static readonly SKColor Ink = SKColor.Parse("#3A2140");

    public static Sprite Field()
    {
        using var noise = SKShader.CreatePerlinNoiseTurbulence(0.01f, 0.02f, 3, 7);
        return Paint((int)ReferenceScreen.Width, (int)ReferenceScreen.Height, canvas =>
        {
            canvas.Clear(SKColor.Parse("#9CCB5E"));
            canvas.DrawPaint(new SKPaint { Shader = noise, Color = SKColors.White.WithAlpha(60) });
            canvas.DrawRect(0, 520, 765, 90, new SKPaint { Color = SKColor.Parse("#4A9FD4") });
        }).Whole;
    }

    /// <summary>All frames of a figure's walk, each 92 x 112 pixels with the feet near the lower edge.</summary>
    public static SpriteSheet Figure(int kind)
    {
        const int Width = 92;
        const int Height = 112;
        var texture = Paint(Width * Frames, Height * Facings, canvas =>
        {
            for (var i = 0; i < Frames * Facings; i++)
            {
                var (x, y) = (i % Frames * Width, i / Frames * Height);
                var bob = (i % Frames) - 4;
                Inked(canvas, SKColor.Parse("#22A9A3"), c => c.AddOval(new SKRect(x + 20, y + 52, x + 72, y + 106)));
                Inked(canvas, SKColor.Parse("#FFCFA4"), c => c.AddOval(new SKRect(x + 12 + bob, y + 8, x + 80 + bob, y + 68)));
                Inked(canvas, SKColor.Parse("#F2AC3C"), c => c.AddRect(new SKRect(x + 30 + bob, y + 4, x + 50 + (kind * 5) + bob, y + 20)));
            }
        });
        var entries = Enumerable.Range(0, Frames * Facings).Select(i => new SheetEntry(
            $"{i}", (i % Frames * Width) + 1, (i / Frames * Height) + 1, Width - 2, Height - 2, (Width / 2f) - 1, 7, 176, 176));
        return new SpriteSheet(texture, new SheetDescription(100, entries.ToArray()));
    }

    public static Sprite Shadow() => Paint(80, 44, canvas =>
    {
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 4);
        canvas.DrawOval(40, 22, 30, 14, new SKPaint { Color = Ink.WithAlpha(110), MaskFilter = blur });
    }).Whole;

    /// <summary>A rounded, inked panel whose borders keep their size.</summary>
    public static Sprite Panel(string colour)
    {
        const int Side = 64;
        var texture = Paint(Side, Side, canvas => Inked(
            canvas, SKColor.Parse(colour), path => path.AddRoundRect(new SKRoundRect(new SKRect(3, 3, Side - 3, Side - 3), 14))));
        return new Sprite(texture, new SheetEntry("panel", 0, 0, Side, Side, 32, 32, Side, Side, new SheetBorder(20, 20, 20, 20)));
    }

    private static void Inked(SKCanvas canvas, SKColor colour, Action<SKPathBuilder> shape)
    {
        using var outline = new SKPathBuilder();
        shape(outline);
        using var path = outline.Detach();
        canvas.DrawPath(path, new SKPaint { Color = colour, IsAntialias = true });
        canvas.DrawPath(path, new SKPaint { Color = Ink, IsAntialias = true, IsStroke = true, StrokeWidth = 3 });
    }

    private static Texture Paint(int width, int height, Action<SKCanvas> paint)
    {
        using var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(bitmap);
        paint(canvas);
        canvas.Flush();
        return new Texture(width, height, bitmap.Bytes);
    }
}
