namespace Quillmoor.Engine;

public enum PictureMode
{
    /// <summary>Fills the node's rectangle.</summary>
    Stretched,

    /// <summary>Fills the rectangle but keeps its borders' size.</summary>
    Sliced,

    /// <summary>Repeats within the rectangle.</summary>
    Tiled,

    /// <summary>Drawn around its own pivot at its own size in units, whatever the rectangle: figures and props.</summary>
    Natural,

    /// <summary>As large as fits into the rectangle without distortion.</summary>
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

/// <summary>Draws a sprite, or a plain rectangle in the tint without one.</summary>
public sealed partial class Picture : Visual
{
    private Looks _looks;

    public Sprite? Sprite { get; set; }

    public PictureMode Mode { get; set; }

    /// <summary>The fraction that is shown, from 0 to 1.</summary>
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

    /// <summary>Width of an outline around the image's shape, in local units; 0 for none.</summary>
    public float Outline { get; set; }

    public Rgba OutlineTint { get; set; } = Rgba.White;

    public void SetLooks(in Looks looks) => _looks = looks;

    /// <summary>Sets the node's size to the sprite's in reference pixels.</summary>
    public void TakeSpriteSize()
    {
        if (Sprite is { } sprite)
        {
            Node.Size = sprite.FullSize * sprite.Measure;
        }
    }
}
