namespace Quillmoor.Engine;

/// <summary>
/// A picture for drawing. Its pixels (RGBA, premultiplied, top row first) go to the graphics card when it is first drawn.
/// </summary>
public sealed class Texture(int width, int height, byte[] pixels)
{
    private byte[]? _pixels = pixels;

    public int Width { get; } = width;

    public int Height { get; } = height;

    public byte[] Pixels => _pixels ??= Source!();

    /// <summary>Reads the pixels anew. A picture that can do so needn't keep them while nobody asks for them.</summary>
    public Func<byte[]>? Source { private get; init; }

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

    internal void MarkSent() => ChangedRows = (int.MaxValue, -1);

    /// <summary>The last scene that took pixels from here; 0 while none are kept for it.</summary>
    internal int LastScene { get; set; }

    internal void LetPixelsGo()
    {
        _pixels = Source is null ? _pixels : null;
        LastScene = 0;
    }
}
