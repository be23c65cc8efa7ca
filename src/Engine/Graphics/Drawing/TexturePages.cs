/*
 * Gives each drawn sprite a slot saying which texture holds it and where. Find returns the slot
 * stored on the sprite while it is still usable, sends changed pixels again, and otherwise has
 * Load choose a shared page, a lone texture or a render target's texture. Find stamps what it
 * returns with the frame number, and eviction takes only what lacks the current stamp, so
 * StartFrame has to run before a frame's first Find. Both upload paths share two scratch buffers.
 */
using System.Numerics;
using Silk.NET.OpenGL;

namespace Quillmoor.Engine;

/// <summary>
/// Uploads sprites to the GPU when they are first drawn: small ones into shared pages, large and repeating ones into their own textures,
/// which are deleted with their sprites. When memory runs out, the least recently drawn ones are removed; they are uploaded again when next
/// drawn.
/// </summary>
internal sealed class TexturePages(GL gl, RenderTargets targets)
{
    /// <summary>
    /// A soft limit: when every page was already used in this frame, another is added anyway.
    /// </summary>
    private const int MostPages = 10;

    /// <summary>
    /// The first page holds nearly all of a scene. The others are a third as high, because without a GPU they take up system memory.
    /// </summary>
    private const int HeightOfOthers = 1280;

    /// <summary>The home screen fills this many, and creating a page takes longer than filling it.</summary>
    private const int KeptPages = 3;

    private const int LargestShared = 1024;
    /// <summary>
    /// 96 MiB, counting only the full-size level at four bytes per pixel. The two smaller levels
    /// add up to 5/16 more.
    /// </summary>
    private const long MostLoneBytes = 96L << 20;
    /// <summary>
    /// Must stay divisible by four, so that strips meet exactly in all three levels: a strip at row
    /// 256 starts at 128 and then at 64.
    /// </summary>
    private const int StripHeight = 256;

    private readonly int _side = Math.Min(4096, gl.GetInteger(GLEnum.MaxTextureSize));
    private readonly List<TexturePage> _pages = [];
    private readonly List<Lone> _lones = [];
    /// <summary>
    /// Kept apart from the other buffer because a page reads the cut pixels while it writes their
    /// rimmed copy there.
    /// </summary>
    private readonly PixelRoom _cuts = new();
    private readonly PixelRoom _levels = new();
    private long _loneBytes;
    private Scene? _scene;
    private int _frame;
    /// <summary>
    /// One counter for all slots, so that a sprite loaded into a new slot also gets a new version.
    /// </summary>
    private int _versions;

    /// <summary>Empties or deletes the pages when the scene has changed. Sprites still in use are uploaded again.</summary>
    public void StartFrame(Scene scene)
    {
        _frame++;
        if (_scene != scene)
        {
            _scene = scene;
            // Trims from the end, which spares the tall first page. Slots on deleted pages stay
            // marked valid; IsOurs rejects them because their page has left the list.
            while (_pages.Count > KeptPages)
            {
                gl.DeleteTexture(_pages[^1].Texture);
                _pages.RemoveAt(_pages.Count - 1);
            }

            _pages.ForEach(page => page.Clear());
        }
    }

    /// <param name="opposing">Whether to use the opposing side's colours, which have their own slot.</param>
    public TextureSlot? Find(Sprite sprite, bool opposing)
    {
        // A reference to the sprite's own field, so assigning the loaded slot below also stores it
        // for later frames.
        ref var slot = ref opposing ? ref sprite.OpposingSlot : ref sprite.Slot;
        if (slot is null || !slot.IsValid || !IsOurs(slot))
        {
            slot = Load(sprite, opposing);
            Sent(sprite, slot);
        }
        else if (sprite.Texture.ChangedRows is { Last: >= 0 } rows)
        {
            Update(slot, sprite.Texture, rows.First, rows.Last);
            Sent(sprite, slot);
        }

        if (slot is not null)
        {
            // Protects the slot for the rest of this frame: shapes already gathered may still
            // refer to its texture.
            slot.LastUsed = _frame;
            if (slot.Owner is TexturePage page)
            {
                page.LastUsed = _frame;
            }
        }

        return slot;
    }

    /// <summary>A white spot, on the given texture if that has one.</summary>
    public TextureSlot White(uint texture)
    {
        foreach (var page in _pages)
        {
            if (page.Texture == texture)
            {
                return page.White;
            }
        }

        return (_pages.Count > 0 ? _pages[0] : AddPage()).White;
    }

    private void Sent(Sprite sprite, TextureSlot? slot)
    {
        sprite.Texture.MarkSent();
        if (slot is not null)
        {
            slot.Version = ++_versions;
        }
    }

    private bool IsOurs(TextureSlot slot) => slot.Owner == this || (slot.Owner is TexturePage page && _pages.Contains(page));

    private TextureSlot? Load(Sprite sprite, bool opposing)
    {
        var (texture, entry) = (sprite.Texture, sprite.Entry);
        if (entry.Width <= 0 || entry.Height <= 0)
        {
            return null;
        }

        // Nothing is uploaded here, and the slot is not listed among the lone textures, so
        // eviction never deletes the target's texture.
        if (texture.Target is { } target)
        {
            return new TextureSlot(this, targets.Find(target).Texture, PartOf(texture, entry), new Vector2(entry.Width, entry.Height));
        }

        // The GPU can only repeat a whole texture, so all of it is uploaded and the texels select
        // the entry's part.
        if (texture.Repeats)
        {
            return AddLone(sprite, (0, 0, texture.Width, texture.Height), false, PartOf(texture, entry));
        }

        return entry.Width <= LargestShared && entry.Height <= LargestShared
            ? AddShared(Cut(texture, entry.X, entry.Y, entry.Width, entry.Height, opposing), entry.Width, entry.Height)
            : AddLone(sprite, (entry.X, entry.Y, entry.Width, entry.Height), opposing, new Box(Vector2.UnitY, Vector2.UnitX));
    }

    private void Update(TextureSlot slot, Texture texture, int firstRow, int lastRow)
    {
        if (slot.Owner is TexturePage page)
        {
            page.Update(slot, texture.Pixels, texture.Width, texture.Height, firstRow, lastRow);
        }
        else
        {
            SendLone(slot.Texture, texture, (0, 0, texture.Width, texture.Height), opposing: false);
        }
    }

    /// <summary>
    /// Rows run downwards, so the lower left corner has the larger Y: an entry at (10, 20) sized 30
    /// by 40 in a 100 by 100 texture gives (0.1, 0.6) and (0.4, 0.2).
    /// </summary>
    private static Box PartOf(Texture texture, SheetEntry entry)
    {
        var size = new Vector2(texture.Width, texture.Height);
        return new Box(new Vector2(entry.X, entry.Y + entry.Height) / size, new Vector2(entry.X + entry.Width, entry.Y) / size);
    }

    /// <summary>
    /// The result lies in the shared buffer, so use it before the next cut.
    /// </summary>
    private ReadOnlySpan<byte> Cut(Texture texture, int x, int y, int width, int height, bool opposing)
    {
        var result = _cuts.Take(width, height);
        texture.Copy(x, y, width, height, result);
        if (opposing)
        {
            Style.TurnOpposing(result);
        }

        return result;
    }

    private TextureSlot AddShared(ReadOnlySpan<byte> pixels, int width, int height)
    {
        foreach (var page in _pages)
        {
            if (page.Add(pixels, width, height) is { } slot)
            {
                return slot;
            }
        }

        // Clearing a page drawn in this frame would overwrite sprites that are still needed, so
        // only an older one qualifies.
        if (_pages.Count >= MostPages && _pages.MinBy(p => p.LastUsed) is { } stalest && stalest.LastUsed < _frame)
        {
            stalest.Clear();
            return stalest.Add(pixels, width, height)!;
        }

        return AddPage().Add(pixels, width, height)!;
    }

    private TexturePage AddPage()
    {
        var page = new TexturePage(gl, _side, _pages.Count == 0 ? _side : Math.Min(_side, HeightOfOthers), _levels);
        _pages.Add(page);
        return page;
    }

    private TextureSlot AddLone(Sprite sprite, (int X, int Y, int Width, int Height) part, bool opposing, Box texels)
    {
        // FindAll returns a separate list, so Remove can change the original during the loop.
        foreach (var forgotten in _lones.FindAll(lone => !lone.Sprite.TryGetTarget(out _)))
        {
            Remove(forgotten);
        }

        var bytes = part.Width * part.Height * 4L;
        // Stops when the image fits or when the stalest texture was used in this frame, even if
        // that exceeds the limit. Two 4096 by 4096 images take 64 MiB each, so the second evicts
        // the first unless both are drawn in one frame.
        while (_loneBytes + bytes > MostLoneBytes && _lones.MinBy(l => l.Slot.LastUsed) is { } stalest && stalest.Slot.LastUsed < _frame)
        {
            Remove(stalest);
        }

        var repeats = sprite.Texture.Repeats;
        var texture = Textures.Create(gl, part.Width, part.Height, TexturePage.Levels, repeats);
        var isOpaque = SendLone(texture, sprite.Texture, part, opposing);
        var slot = new TextureSlot(this, texture, texels, new Vector2(part.Width, part.Height)) { IsOpaque = isOpaque, Repeats = repeats };
        // The weak reference lets the sprite be collected, which is how the next AddLone
        // recognises textures to delete.
        _lones.Add(new Lone(new WeakReference<Sprite>(sprite), slot, bytes));
        _loneBytes += bytes;
        return slot;
    }

    private void Remove(Lone lone)
    {
        // A living sprite still holds this slot; the mark makes Find load it again instead of
        // using a deleted texture.
        lone.Slot.IsValid = false;
        gl.DeleteTexture(lone.Slot.Texture);
        _loneBytes -= lone.Bytes;
        _lones.Remove(lone);
    }

    private static bool IsOpaque(ReadOnlySpan<byte> pixels)
    {
        for (var i = 3; i < pixels.Length; i += 4)
        {
            if (pixels[i] != 255)
            {
                return false;
            }
        }

        return true;
    }

    /// <summary>Uploads in strips, to avoid another full copy of a large image.</summary>
    /// <returns>Whether the image is opaque.</returns>
    private bool SendLone(uint texture, Texture from, (int X, int Y, int Width, int Height) part, bool opposing)
    {
        var isOpaque = true;
        for (var y = 0; y < part.Height; y += StripHeight)
        {
            var rows = Math.Min(StripHeight, part.Height - y);
            var level = Cut(from, part.X, part.Y + y, part.Width, rows, opposing);
            isOpaque = isOpaque && IsOpaque(level);
            var room = _levels.Take(Math.Max(1, part.Width / 2), Math.Max(1, rows / 2));
            // The first strip fills every level, even for an image one pixel high. Later strips
            // skip levels where they have no row left: at height 257 the last strip has one row,
            // and level 1 ends at row 127, so uploading to row 128 would fail.
            for (var i = 0; i < TexturePage.Levels && (y == 0 || rows >> i > 0); i++)
            {
                var (width, height) = (Math.Max(1, part.Width >> i), Math.Max(1, rows >> i));
                Textures.Upload(gl, texture, i, 0, y >> i, width, height, level);
                level = i + 1 < TexturePage.Levels ? Textures.Halve(level, width, height, room) : level;
            }
        }

        return isOpaque;
    }

    private sealed record Lone(WeakReference<Sprite> Sprite, TextureSlot Slot, long Bytes);
}
