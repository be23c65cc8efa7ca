namespace Quillmoor.Engine;

/// <summary>An image to draw. Its pixels (RGBA, premultiplied, top row first) are uploaded to the GPU when it is first drawn.</summary>
public sealed class Texture
{
    private readonly byte[]? _painted;

    public Texture(int width, int height, byte[] pixels) => (Width, Height, _painted) = (width, height, pixels);

    internal Texture(ShownPixels pixels) => (Width, Height, Shown) = (pixels.Width, pixels.Height, pixels);

    public int Width { get; }

    public int Height { get; }

    /// <summary>The pixels to paint on; for an image that is only shown, a copy.</summary>
    public byte[] Pixels => _painted ?? CopyShown();

    /// <summary>Repeats outside its edges instead of extending the edge pixels.</summary>
    public bool Repeats { get; init; }

    /// <summary>The whole texture as a sprite.</summary>
    public Sprite Whole => field ??= Sprite.Whole(this);

    /// <summary>The pixels of an image that is only shown.</summary>
    internal ShownPixels? Shown { get; }

    /// <summary>The render target whose content this texture shows; it then has no pixels of its own.</summary>
    internal RenderTarget? Target { get; init; }

    /// <summary>The first and last row changed since the last upload; last is less than first when none did.</summary>
    internal (int First, int Last) ChangedRows { get; private set; } = (int.MaxValue, -1);

    /// <summary>The colour of a pixel, counted from the upper left.</summary>
    public Rgba this[int x, int y]
    {
        get
        {
            Span<byte> pixel = stackalloc byte[4];
            Copy(x, y, 1, 1, pixel);
            var alpha = Math.Max(pixel[3], (byte)1);
            return new Rgba((float)pixel[0] / alpha, (float)pixel[1] / alpha, (float)pixel[2] / alpha, pixel[3] / 255f);
        }
    }

    /// <summary>Marks rows of <see cref="Pixels"/> as changed, so that they are uploaded before the next drawing.</summary>
    public void MarkChanged(int firstRow, int lastRow) =>
        ChangedRows = (Math.Min(ChangedRows.First, firstRow), Math.Max(ChangedRows.Last, lastRow));

    internal void Copy(int x, int y, int width, int height, Span<byte> result)
    {
        if (Shown is null)
        {
            Copy(_painted, Width, x, y, width, height, result);
        }
        else
        {
            Shown.Copy(x, y, width, height, result);
        }
    }

    internal static void Copy(ReadOnlySpan<byte> pixels, int fullWidth, int x, int y, int width, int height, Span<byte> result)
    {
        for (var row = 0; row < height; row++)
        {
            pixels.Slice((((y + row) * fullWidth) + x) * 4, width * 4).CopyTo(result[(row * width * 4)..]);
        }
    }

    internal void MarkSent() => ChangedRows = (int.MaxValue, -1);

    private byte[] CopyShown()
    {
        var pixels = new byte[Width * Height * 4];
        Copy(0, 0, Width, Height, pixels);
        return pixels;
    }
}
