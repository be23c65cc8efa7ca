using System.Numerics;

namespace Quillmoor.Engine;

/// <summary>A named part of a texture, as a sheet describes it.</summary>
public sealed record Sprite(Texture Texture, SheetEntry Entry, float PixelsPerUnit = 100)
{
    private TextureSlot? _slot;
    private TextureSlot? _opposingSlot;

    public string Name => Entry.Name;

    /// <summary>Width and height in pixels before the empty rim was trimmed away.</summary>
    public Vector2 FullSize => new(Entry.FullWidth, Entry.FullHeight);

    /// <summary>Reference pixels to one of the sprite's: below 1 for art that is painted finer.</summary>
    public float Measure => ReferenceScreen.PixelsPerUnit / PixelsPerUnit;

    /// <summary>A white rim around the shape, to be shown below it in any tint. Made when it is first asked for.</summary>
    public Sprite Rim => field ??= SpriteRim.Of(this);

    /// <summary>Where the drawing put the sprite last; its own affair.</summary>
    internal ref TextureSlot? Slot => ref _slot;

    /// <summary>The same for the sprite in the opposing side's colour.</summary>
    internal ref TextureSlot? OpposingSlot => ref _opposingSlot;

    /// <summary>The whole of a texture, with its pivot in fractions of the size.</summary>
    public static Sprite Whole(Texture texture, string name = "", float pivotX = 0.5f, float pivotY = 0.5f, float pixelsPerUnit = 100) =>
        new(
            texture,
            new SheetEntry(name, 0, 0, texture.Width, texture.Height, texture.Width * pivotX, texture.Height * pivotY, texture.Width,
                texture.Height),
            pixelsPerUnit);
}
