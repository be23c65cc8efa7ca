using System.Numerics;

namespace Quillmoor.Engine;

/// <summary>A named part of a texture, as a sheet describes it.</summary>
public sealed record Sprite(Texture Texture, SheetEntry Entry, float PixelsPerUnit = 100)
{
    private TextureSlot? _slot;
    private TextureSlot? _opposingSlot;

    public string Name => Entry.Name;

    /// <summary>Size in pixels before the empty margin was trimmed.</summary>
    public Vector2 FullSize => new(Entry.FullWidth, Entry.FullHeight);

    /// <summary>Reference pixels per sprite pixel: below 1 for high-resolution art.</summary>
    public float Measure => ReferenceScreen.PixelsPerUnit / PixelsPerUnit;

    /// <summary>A white outline of the shape, to be drawn below it in any tint. Created on first use.</summary>
    public Sprite Rim => field ??= SpriteRim.Of(this);

    /// <summary>The sprite's last location on the GPU; only for the renderer.</summary>
    internal ref TextureSlot? Slot => ref _slot;

    /// <summary>The same for the opposing side's colours.</summary>
    internal ref TextureSlot? OpposingSlot => ref _opposingSlot;

    /// <summary>Creates a sprite of a whole texture, with the pivot in fractions of its size.</summary>
    public static Sprite Whole(Texture texture, string name = "", float pivotX = 0.5f, float pivotY = 0.5f, float pixelsPerUnit = 100) =>
        new(
            texture,
            new SheetEntry(name, 0, 0, texture.Width, texture.Height, texture.Width * pivotX, texture.Height * pivotY, texture.Width,
                texture.Height),
            pixelsPerUnit);

    /// <summary>A record would also print the rim, and for that create the rim's rim, and so on.</summary>
    public override string ToString() => Name;
}
