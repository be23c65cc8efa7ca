using System.Numerics;
using Silk.NET.OpenGL;

namespace Quillmoor.Engine;

/// <summary>
/// A large texture that many sprites share: each lies as high up as those before it allow. It keeps a rim of its own last pixels around it
/// and starts on a multiple of four, so that neighbours never mix, in the smaller levels neither.
/// </summary>
internal sealed class TexturePage
{
    public const int Levels = 3;
    private const int Align = 1 << (Levels - 1);
    private const int Rim = Align / 2;

    private readonly GL _gl;
    private readonly PixelRoom _room;
    private readonly Vector2 _size;
    private readonly int[] _ends;
    private readonly List<TextureSlot> _slots = [];

    /// <param name="room">For sprites with their rims.</param>
    public TexturePage(GL gl, int width, int height, PixelRoom room)
    {
        _gl = gl;
        _room = room;
        _size = new Vector2(width, height);
        _ends = new int[width / Align];
        Texture = Textures.Create(gl, width, height, Levels, repeats: false);
        White = AddWhite();
    }

    public uint Texture { get; }

    /// <summary>A white spot, so that plain shapes need no other texture.</summary>
    public TextureSlot White { get; private set; }

    public int LastUsed { get; set; }

    /// <summary>Takes a sprite in, or answers none when the page is full.</summary>
    public TextureSlot? Add(ReadOnlySpan<byte> pixels, int width, int height)
    {
        var (fullWidth, fullHeight) = (RoundUp(width + (2 * Rim)), RoundUp(height + (2 * Rim)));
        if (FindRoom(fullWidth, fullHeight) is not { } corner)
        {
            return null;
        }

        var (x, y) = (corner.X + Rim, corner.Y + Rim);
        var texels = new Box(new Vector2(x, y + height) / _size, new Vector2(x + width, y) / _size);
        var slot = new TextureSlot(this, Texture, texels, new Vector2(width, height));
        Send(pixels, width, height, corner, 0, fullHeight);
        _slots.Add(slot);
        return slot;
    }

    /// <summary>Sends some rows of a sprite again.</summary>
    public void Update(TextureSlot slot, ReadOnlySpan<byte> pixels, int width, int height, int firstRow, int lastRow)
    {
        var corner = ((int)MathF.Round(slot.Texels.Min.X * _size.X) - Rim, (int)MathF.Round(slot.Texels.Max.Y * _size.Y) - Rim);
        var fullHeight = RoundUp(height + (2 * Rim));
        var first = firstRow == 0 ? 0 : (firstRow + Rim) & -Align;
        var end = lastRow == height - 1 ? fullHeight : RoundUp(lastRow + Rim + 1);
        Send(pixels, width, height, corner, first, end);
    }

    /// <summary>Forgets all sprites; those that are still drawn come again.</summary>
    public void Clear()
    {
        _slots.ForEach(slot => slot.IsValid = false);
        _slots.Clear();
        Array.Clear(_ends);
        White = AddWhite();
    }

    private static int RoundUp(int size) => (size + Align - 1) & -Align;

    /// <summary>Sends rows of a sprite, counted with its rim, in all levels. First and end are multiples of four.</summary>
    private void Send(ReadOnlySpan<byte> pixels, int width, int height, (int X, int Y) corner, int first, int end)
    {
        var (fullWidth, rows) = (RoundUp(width + (2 * Rim)), end - first);
        var room = _room.Take(fullWidth, rows);
        AddRim(pixels, width, height, fullWidth, first, room);
        ReadOnlySpan<byte> level = room;
        for (var i = 0; i < Levels; i++)
        {
            Textures.Upload(_gl, Texture, i, corner.X >> i, (corner.Y + first) >> i, fullWidth >> i, rows >> i, level);
            level = i + 1 < Levels ? Textures.Halve(level, fullWidth >> i, rows >> i, room) : level;
        }
    }

    private static void AddRim(ReadOnlySpan<byte> pixels, int width, int height, int fullWidth, int first, Span<byte> result)
    {
        for (var y = 0; y * fullWidth * 4 < result.Length; y++)
        {
            var from = pixels.Slice(Math.Clamp(first + y - Rim, 0, height - 1) * width * 4, width * 4);
            var row = result.Slice(y * fullWidth * 4, fullWidth * 4);
            from.CopyTo(row[(Rim * 4)..]);
            for (var x = 0; x < Rim; x++)
            {
                from[..4].CopyTo(row[(x * 4)..]);
            }

            for (var x = Rim + width; x < fullWidth; x++)
            {
                from[^4..].CopyTo(row[(x * 4)..]);
            }
        }
    }

    private TextureSlot AddWhite()
    {
        Span<byte> white = stackalloc byte[Align * Align * 4];
        white.Fill(255);
        var slot = Add(white, Align, Align)!;
        return slot with { Texels = new Box(slot.Texels.Centre, slot.Texels.Centre) };
    }

    /// <summary>Finds the highest free place below what each column of the page holds already.</summary>
    private (int X, int Y)? FindRoom(int width, int height)
    {
        var columns = width / Align;
        var (best, top) = (-1, (int)_size.Y - height + 1);
        for (var first = 0; first + columns <= _ends.Length; first++)
        {
            var end = 0;
            for (var i = first; i < first + columns && end < top; i++)
            {
                end = Math.Max(end, _ends[i]);
            }

            (best, top) = end < top ? (first, end) : (best, top);
        }

        if (best < 0)
        {
            return null;
        }

        _ends.AsSpan(best, columns).Fill(top + height);
        return (best * Align, top);
    }
}
