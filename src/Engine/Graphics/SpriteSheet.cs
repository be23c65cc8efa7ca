using System.Diagnostics.CodeAnalysis;

namespace Quillmoor.Engine;

/// <summary>Sprites of one texture, by order and by name.</summary>
public sealed class SpriteSheet
{
    private readonly Dictionary<string, Sprite> _byName;

    public SpriteSheet(Texture texture, SheetDescription description)
    {
        Sprites = description.Entries.Select(e => new Sprite(texture, e, description.PixelsPerUnit)).ToArray();
        _byName = Sprites.ToDictionary(s => s.Name);
    }

    public IReadOnlyList<Sprite> Sprites { get; }
}
