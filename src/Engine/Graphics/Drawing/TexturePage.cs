using System.Numerics;
using Silk.NET.OpenGL;

namespace Quillmoor.Engine;

/// <summary>
/// A large texture shared by many sprites, packed in rows. Each sprite has its edge pixels repeated around it and is aligned to four
/// pixels, so that neighbours don't bleed into each other, not even in the mipmaps.
/// </summary>
internal sealed class TexturePage
{
    public const int Levels = 3;
    private const int Align = 1 << (Levels - 1);
    private const int Rim = Align / 2;

    private readonly GL _gl;
    private readonly PixelRoom _room;
    private readonly int _width;
    private readonly int _height;
    private readonly List<Shelf> _shelves = [];
    private readonly List<TextureSlot> _slots = [];
    private int _top;

    /// <param name="room">Buffer for sprites with their repeated edges.</param>
    public TexturePage(GL gl, int width, int height, PixelRoom room)
    {
        _gl = gl;
        _room = room;
        _width = width;
        _height = height;
        Texture = Textures.Create(gl, width, height, Levels, repeats: false);
        White = AddWhite();
    }

    public uint Texture { get; }

    /// <summary>A white spot, so that plain shapes need no other texture.</summary>
    public TextureSlot White { get; private set; }

    public int LastUsed { get; set; }

    /// <summary>Adds a sprite; returns null when the page is full.</summary>
    public TextureSlot? Add(ReadOnlySpan<byte> pixels, int width, int height)
    {
        var (fullWidth, fullHeight) = (RoundUp(width + (2 * Rim)), RoundUp(height + (2 * Rim)));
        if (FindRoom(fullWidth, fullHeight) is not { } corner)
        {
            return null;
        }

        var (x, y) = (corner.X + Rim, corner.Y + Rim);
        var size = new Vector2(_width, _height);
        var texels = new Box(new Vector2(x, y + height) / size, new Vector2(x + width, y) / size);
        var slot = new TextureSlot(this, Texture, texels, new Vector2(width, height));
        Send(pixels, width, height, corner, 0, fullHeight);
        _slots.Add(slot);
        return slot;
    }

    /// <summary>Uploads some rows of a sprite again.</summary>
    public void Update(TextureSlot slot, ReadOnlySpan<byte> pixels, int width, int height, int firstRow, int lastRow)
    {
        var corner = ((int)MathF.Round(slot.Texels.Min.X * _width) - Rim, (int)MathF.Round(slot.Texels.Max.Y * _height) - Rim);
        var fullHeight = RoundUp(height + (2 * Rim));
        var first = firstRow == 0 ? 0 : (firstRow + Rim) & -Align;
        var end = lastRow == height - 1 ? fullHeight : RoundUp(lastRow + Rim + 1);
        Send(pixels, width, height, corner, first, end);
    }

    /// <summary>Removes all sprites; those still in use are added again when they are drawn.</summary>
    public void Clear()
    {
        _slots.ForEach(slot => slot.IsValid = false);
        _slots.Clear();
        _shelves.Clear();
        _top = 0;
        White = AddWhite();
    }

    private static int RoundUp(int size) => (size + Align - 1) & -Align;

    /// <summary>Uploads rows of a sprite and its repeated edges in all mipmap levels. First and end are multiples of four.</summary>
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

    private (int X, int Y)? FindRoom(int width, int height)
    {
        foreach (var shelf in _shelves)
        {
            if (shelf.Height >= height && shelf.Height <= height + (height / 4) + Align && shelf.Used + width <= _width)
            {
                shelf.Used += width;
                return (shelf.Used - width, shelf.Y);
            }
        }

        if (_top + height > _height || width > _width)
        {
            return null;
        }

        _shelves.Add(new Shelf { Y = _top, Height = height, Used = width });
        _top += height;
        return (0, _top - height);
    }

    private sealed class Shelf
    {
        public int Y { get; init; }

        public int Height { get; init; }

        public int Used { get; set; }
    }
}
