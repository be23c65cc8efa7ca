using SkiaSharp;

namespace Quillmoor.Engine;

/// <summary>Reads and writes pictures as files do it. May be called from any thread.</summary>
public static class PictureFile
{
    /// <summary>A picture that is only shown, so that its pixels may rest while nobody needs them.</summary>
    /// <exception cref="InvalidDataException">The bytes are no whole picture.</exception>
    public static Texture Open(byte[] file)
    {
        var picture = Decode(file);
        RestingPixels.Watch(picture);
        return picture;
    }

    /// <summary>A picture from the bytes of a PNG, JPEG or WebP file.</summary>
    /// <param name="longestSide">A strange file may claim any size; this much is given room.</param>
    /// <exception cref="InvalidDataException">The bytes are no whole picture, or a larger one.</exception>
    public static Texture Decode(ReadOnlySpan<byte> file, bool repeats = false, int longestSide = int.MaxValue)
    {
        using var data = SKData.CreateCopy(file);
        using var codec = SKCodec.Create(data) ?? throw new InvalidDataException("This is no picture.");
        if (Math.Max(codec.Info.Width, codec.Info.Height) > longestSide)
        {
            throw new InvalidDataException($"The picture is too large: {codec.Info.Width} x {codec.Info.Height}.");
        }

        var info = new SKImageInfo(codec.Info.Width, codec.Info.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        var pixels = Texture.MakeRoom(info.Width, info.Height);
        SKCodecResult result;
        unsafe
        {
            fixed (byte* start = pixels)
            {
                result = codec.GetPixels(info, (nint)start);
            }
        }

        return result == SKCodecResult.Success
            ? new Texture(info.Width, info.Height, pixels) { Repeats = repeats }
            : throw new InvalidDataException($"The picture is damaged: {result}.");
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
}
