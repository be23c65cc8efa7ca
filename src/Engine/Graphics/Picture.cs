namespace Quillmoor.Engine;

public enum PictureMode
{
    /// <summary>Fills the node's rectangle.</summary>
    Stretched,

    /// <summary>Fills the rectangle and keeps its borders' size.</summary>
    Sliced,

    /// <summary>Repeats within the rectangle.</summary>
    Tiled,

    /// <summary>Stands on its own pivot in its own size in units, whatever the rectangle: figures and props.</summary>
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
    private Looks _looks;

    public Sprite? Sprite { get; set; }

    public PictureMode Mode { get; set; }

    /// <summary>How much is shown, 0 to 1.</summary>
    public float Fill { get; set; } = 1;

    public FillFrom FillFrom { get; set; }

    public bool FlipX { get; set; }

    public bool FlipY { get; set; }

    /// <inheritdoc cref="Looks.IsOpposing"/>
    public bool IsOpposing
    {
        get => _looks.IsOpposing;
        set => _looks.IsOpposing = value;
    }

    /// <inheritdoc cref="Looks.Grey"/>
    public float Grey
    {
        get => _looks.Grey;
        set => _looks.Grey = value;
    }

    /// <inheritdoc cref="Looks.Flash"/>
    public Rgba Flash
    {
        get => _looks.Flash;
        set => _looks.Flash = value;
    }

    /// <inheritdoc cref="Looks.Dissolve"/>
    public float Dissolve
    {
        get => _looks.Dissolve;
        set => _looks.Dissolve = value;
    }

    /// <inheritdoc cref="Looks.Glow"/>
    public float Glow
    {
        get => _looks.Glow;
        set => _looks.Glow = value;
    }

    /// <summary>Width of a rim around the picture's shape, in the node's measure; 0 for none.</summary>
    public float Outline { get; set; }

    public Rgba OutlineTint { get; set; } = Rgba.White;

    /// <summary>Takes all of these at once.</summary>
    public void SetLooks(in Looks looks) => _looks = looks;

    /// <summary>Gives the node the sprite's own size in reference pixels.</summary>
    public void TakeSpriteSize()
    {
        if (Sprite is { } sprite)
        {
            Node.Size = sprite.FullSize * sprite.Measure;
        }
    }
}
