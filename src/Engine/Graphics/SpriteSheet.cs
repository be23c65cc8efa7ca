namespace Quillmoor.Engine;

/// <summary>The sprites of one texture, in the description's order.</summary>
public sealed class SpriteSheet(Texture texture, SheetDescription description)
{
    public IReadOnlyList<Sprite> Sprites { get; } =
        description.Entries.Select(e => new Sprite(texture, e, description.PixelsPerUnit)).ToArray();
}
