using SkiaSharp;

namespace Quillmoor.ContentBuilder;

/// <summary>Saves painted pictures as small PNG files.</summary>
public static class PngFile
{
    /// <param name="colorStep">On small pictures steps of 4 in 255 aren't visible, and they halve the files. Wide skies need 1.</param>
    public static void Write(SKBitmap picture, string path, int colorStep = 4)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        using var rounded = picture.Copy();
        var bytes = rounded.GetPixelSpan();
        for (var i = 0; i < bytes.Length; i++)
        {
            // With premultiplied alpha, a colour can't exceed its opacity.
            bytes[i] = i % 4 == 3 ? bytes[i] : (byte)Math.Min((bytes[i] + colorStep / 2) / colorStep * colorStep, bytes[i | 3]);
        }

        using var pixels = rounded.PeekPixels();
        using var file = File.Create(path);
        using var data = pixels.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.AllFilters, 7));
        data!.SaveTo(file);
    }
}
