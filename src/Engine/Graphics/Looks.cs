namespace Quillmoor.Engine;

/// <summary>
/// Changes of a picture's colours that travel with its corners, so that sixty figures in sixty moods still go out in one call.
/// </summary>
[TemplateRecord]
public record struct Looks
{
    /// <summary>Shows a figure in the opposing side's colours: <see cref="Style.TurnOpposing"/>.</summary>
    public bool IsOpposing { get; set; }

    /// <summary>0 keeps the colours, 1 leaves greys.</summary>
    public float Grey { get; set; }

    /// <summary>Paints over the picture's shape; its opacity says how much.</summary>
    public Rgba Flash { get; set; }

    /// <summary>0 is whole, 1 gone; between them the picture falls apart in grains.</summary>
    public float Dissolve { get; set; }

    /// <summary>0 covers what lies behind, 1 only adds light to it.</summary>
    public float Glow { get; set; }

    internal readonly bool IsPlain => Grey <= 0 && Flash.A <= 0 && Dissolve <= 0;
}
