namespace Quillmoor.Engine;

/// <summary>
/// A picture for drawing. Its pixels (RGBA, premultiplied, top row first) go to the graphics card when it is first drawn.
/// </summary>
public sealed class Texture
{
    private readonly byte[]? _painted;

    public Texture(int width, int height, byte[] pixels) => (Width, Height, _painted) = (width, height, pixels);

    internal Texture(ShownPixels pixels) => (Width, Height, Shown) = (pixels.Width, pixels.Height, pixels);

    public int Width { get; }

    public int Height { get; }

    /// <summary>To be painted anew; those of a picture that is only shown are a copy.</summary>
    public byte[] Pixels => _painted ?? CopyShown();

    /// <summary>Repeats outside of its rim instead of stretching the last row.</summary>
    public bool Repeats { get; init; }

    /// <summary>The whole of it as a sprite.</summary>
    public Sprite Whole => field ??= Sprite.Whole(this);

    /// <summary>The pixels of a picture that nobody paints anew.</summary>
    internal ShownPixels? Shown { get; }

    /// <summary>What cameras draw into this texture, which then has no pixels of its own here.</summary>
    internal RenderTarget? Target { get; init; }

    /// <summary>The first and last row that changed since the graphics card got them; last is below first when none did.</summary>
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

    /// <summary>Tells that rows of <see cref="Pixels"/> were painted anew, so that they are sent before the next drawing.</summary>
    public void MarkChanged(int firstRow, int lastRow) =>
        ChangedRows = (Math.Min(ChangedRows.First, firstRow), Math.Max(ChangedRows.Last, lastRow));

    /// <summary>Copies a part of the pixels.</summary>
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
