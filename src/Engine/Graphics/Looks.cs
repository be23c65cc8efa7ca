namespace Quillmoor.Engine;

/// <summary>Colour changes that are stored per vertex, so that many figures with different looks still fit into one draw call.</summary>
[TemplateRecord]
public record struct Looks
{
    /// <summary>Shows a figure in the opposing side's colours; see <see cref="Style.TurnOpposing"/>.</summary>
    public bool IsOpposing { get; set; }

    /// <summary>0 keeps the colours, 1 is fully grey.</summary>
    public float Grey { get; set; }

    /// <summary>Painted over the image's shape, as strongly as its alpha says.</summary>
    public Rgba Flash { get; set; }

    /// <summary>0 is whole, 1 is gone; in between the image breaks up into grains.</summary>
    public float Dissolve { get; set; }

    /// <summary>0 covers the background, 1 only adds light to it.</summary>
    public float Glow { get; set; }

    internal readonly bool IsPlain => Grey <= 0 && Flash.A <= 0 && Dissolve <= 0;
}
