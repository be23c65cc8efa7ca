namespace Quillmoor.Engine;

public enum PictureMode
{
    /// <summary>Fills the node's rectangle.</summary>
    Stretched,

    /// <summary>Fills the rectangle and keeps its borders' size.</summary>
    Sliced,

    /// <summary>Repeats within the rectangle.</summary>
    Tiled,

    /// <summary>Stands on its own pivot in its own size, whatever the rectangle: figures and props.</summary>
    Natural,

    /// <summary>As large as the rectangle allows without being squeezed.</summary>
    Fitted,
}

public enum FillFrom
{
    Left,
    Right,
    Bottom,
    Top,

    /// <summary>Clockwise from the top.</summary>
    Round,
}

/// <summary>Draws a sprite; without one a plain rectangle in the tint.</summary>
public sealed partial class Picture : Visual
{
    public Sprite? Sprite { get; set; }

    public PictureMode Mode { get; set; }

    /// <summary>How much is shown, 0 to 1.</summary>
    public float Fill { get; set; } = 1;

    public FillFrom FillFrom { get; set; }

    public bool FlipX { get; set; }

    public bool FlipY { get; set; }

    /// <summary>Gives the node the sprite's own size.</summary>
    public void TakeSpriteSize()
    {
        if (Sprite is { } sprite)
        {
            Node.Size = sprite.FullSize;
        }
    }
}
