namespace Quillmoor.Engine;

/// <summary>The sprites of one texture, in the description's order.</summary>
public sealed class SpriteSheet(Texture texture, SheetDescription description)
{
    public IReadOnlyList<Sprite> Sprites { get; } =
        description.Entries.Select(e => new Sprite(texture, WithSoftEdge(e), description.PixelsPerUnit)).ToArray();

    /// <summary>
    /// Gives a trimmed image back one pixel of its empty margin. Without it the outermost pixels have nothing to fade into, and an enlarged
    /// figure looks cut off.
    /// </summary>
    private static SheetEntry WithSoftEdge(SheetEntry entry) => entry.FullWidth <= entry.Width || entry.FullHeight <= entry.Height
        ? entry
        : entry with
        {
            X = entry.X - 1,
            Y = entry.Y - 1,
            Width = entry.Width + 2,
            Height = entry.Height + 2,
            PivotX = entry.PivotX + 1,
            PivotY = entry.PivotY + 1,
        };
}
