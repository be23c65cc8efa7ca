using SkiaSharp;

namespace Quillmoor.Engine;

/// <summary>Reads and writes image files. Thread-safe.</summary>
public static class PictureFile
{
    /// <summary>Reads an image that is only shown, so its pixels can be compressed while unused.</summary>
    /// <exception cref="InvalidDataException">The bytes are not a complete image.</exception>
    public static Texture Open(byte[] file)
    {
        using var codec = Read(file);
        var pixels = new ShownPixels(codec.Info.Width, codec.Info.Height);
        pixels.Paint(start => Decode(codec, start));
        RestingPixels.Watch(pixels);
        return new Texture(pixels);
    }

    /// <summary>Reads a PNG, JPEG or WebP file.</summary>
    /// <param name="longestSide">Limits the allocation, because an untrusted file may claim any size.</param>
    /// <exception cref="InvalidDataException">The bytes are not a complete image, or it is larger.</exception>
    public static Texture Decode(ReadOnlySpan<byte> file, bool repeats = false, int longestSide = int.MaxValue)
    {
        using var codec = Read(file);
        var (width, height) = (codec.Info.Width, codec.Info.Height);
        if (Math.Max(width, height) > longestSide)
        {
            throw new InvalidDataException($"The picture is too large: {width} x {height}.");
        }

        var pixels = new byte[width * height * 4];
        unsafe
        {
            fixed (byte* start = pixels)
            {
                Decode(codec, (nint)start);
            }
        }

        return new Texture(width, height, pixels) { Repeats = repeats };
    }

    public static byte[] EncodePng(Texture picture) => Encode(picture, SKEncodedImageFormat.Png, 100);

    /// <param name="quality">From 0 to 100.</param>
    public static byte[] EncodeJpeg(Texture picture, int quality) => Encode(picture, SKEncodedImageFormat.Jpeg, quality);

    private static byte[] Encode(Texture picture, SKEncodedImageFormat format, int quality)
    {
        var info = new SKImageInfo(picture.Width, picture.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var image = SKImage.FromPixelCopy(info, picture.Pixels);
        using var data = image.Encode(format, quality);
        return data.ToArray();
    }

    private static SKCodec Read(ReadOnlySpan<byte> file)
    {
        using var data = SKData.CreateCopy(file);
        return SKCodec.Create(data) ?? throw new InvalidDataException("This isn't an image file.");
    }

    private static void Decode(SKCodec codec, nint start)
    {
        var info = codec.Info.WithColorType(SKColorType.Rgba8888).WithAlphaType(SKAlphaType.Premul).WithColorSpace(null);
        if (codec.GetPixels(info, start) is not SKCodecResult.Success and var result)
        {
            throw new InvalidDataException($"The picture is damaged: {result}.");
        }
    }
}
