namespace Quillmoor.Engine;

/// <summary>
/// A picture for drawing. Its pixels (RGBA, premultiplied, top row first) go to the graphics card when it is first drawn.
/// </summary>
public sealed class Texture(int width, int height, byte[] pixels)
{
    private volatile byte[]? _pixels = pixels;
    private volatile PackedPixels? _packed;
    private volatile bool _isAskedFor = true;

    public int Width { get; } = width;

    public int Height { get; } = height;

    public byte[] Pixels
    {
        get
        {
            _isAskedFor = true;
            return _pixels ?? Wake();
        }
    }

    /// <summary>Repeats outside of its rim instead of stretching the last row.</summary>
    public bool Repeats { get; init; }

    /// <summary>The whole of it as a sprite.</summary>
    public Sprite Whole => field ??= Sprite.Whole(this);

    /// <summary>What cameras draw into this texture, which then has no pixels of its own here.</summary>
    internal RenderTarget? Target { get; init; }

    /// <summary>The first and last row that changed since the graphics card got them; last is below first when none did.</summary>
    internal (int First, int Last) ChangedRows { get; private set; } = (int.MaxValue, -1);

    /// <summary>The colour of a pixel, counted from the upper left.</summary>
    public Rgba this[int x, int y]
    {
        get
        {
            var pixel = Pixels.AsSpan(((y * Width) + x) * 4, 4);
            var alpha = Math.Max(pixel[3], (byte)1);
            return new Rgba((float)pixel[0] / alpha, (float)pixel[1] / alpha, (float)pixel[2] / alpha, pixel[3] / 255f);
        }
    }

    /// <summary>Tells that rows of <see cref="Pixels"/> were painted anew, so that they are sent before the next drawing.</summary>
    public void MarkChanged(int firstRow, int lastRow) =>
        ChangedRows = (Math.Min(ChangedRows.First, firstRow), Math.Max(ChangedRows.Last, lastRow));

    /// <summary>Copies a part of the pixels, also out of packed ones.</summary>
    internal void Copy(int x, int y, int width, int height, Span<byte> result)
    {
        if (_pixels is not { } pixels)
        {
            _packed!.Copy(x, y, width, height, result);
            return;
        }

        for (var row = 0; row < height; row++)
        {
            pixels.AsSpan((((y + row) * Width) + x) * 4, width * 4).CopyTo(result[(row * width * 4)..]);
        }
    }

    internal void MarkSent() => ChangedRows = (int.MaxValue, -1);

    /// <summary>
    /// Room for pixels that may be packed soon. It lies apart from what stays, since .NET gives back only what is empty for miles.
    /// </summary>
    internal static byte[] MakeRoom(int width, int height) => GC.AllocateUninitializedArray<byte>(width * height * 4, pinned: true);

    /// <summary>Packs the pixels, unless somebody has asked for them since the last call.</summary>
    internal bool TryRest()
    {
        if (_isAskedFor)
        {
            _isAskedFor = false;
            return false;
        }

        if (_pixels is { } pixels)
        {
            _packed ??= new PackedPixels(pixels, Width, Height);
            _pixels = null;
        }

        return true;
    }

    private byte[] Wake()
    {
        var pixels = MakeRoom(Width, Height);
        _packed!.Copy(0, 0, Width, Height, pixels);
        _pixels = pixels;
        RestingPixels.Watch(this);
        return pixels;
    }
}
