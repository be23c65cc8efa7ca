using SkiaSharp;

namespace Quillmoor.Workbench;

/// <summary>Arranges thumbnails of pictures of one size in rows, each with its file name.</summary>
internal static class ContactSheet
{
    private const int Width = 1560;
    private const int Gap = 6;
    private const int Caption = 20;

    public static void Save(string file, IReadOnlyList<string> pictures, int columns)
    {
        using var first = SKBitmap.Decode(pictures[0]);
        var width = (Width - (Gap * (columns + 1))) / columns;
        var height = width * first.Height / first.Width;
        var rows = (pictures.Count + columns - 1) / columns;
        using var sheet = new SKBitmap(Width, rows * (height + Caption + Gap));
        using var canvas = new SKCanvas(sheet);
        using var font = new SKFont(SKTypeface.Default, Caption - 6);
        using var ink = new SKPaint { Color = SKColors.White, IsAntialias = true };
        canvas.Clear(SKColors.DimGray);
        for (var i = 0; i < pictures.Count; i++)
        {
            var (x, y) = (Gap + (i % columns * (width + Gap)), i / columns * (height + Caption + Gap));
            using var picture = SKImage.FromEncodedData(pictures[i]);
            canvas.DrawText(Path.GetFileNameWithoutExtension(pictures[i]), x, y + Caption - 5, SKTextAlign.Left, font, ink);
            canvas.DrawImage(picture, SKRect.Create(x, y + Caption, width, height), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        }

        using var data = sheet.Encode(SKEncodedImageFormat.Png, 100);
        File.WriteAllBytes(file, data.ToArray());
    }
}
