namespace Quillmoor.Engine;

/// <summary>
/// Changes of a picture's colours that travel with its corners, so that sixty figures in sixty moods still go out in one call.
/// </summary>
public record struct Looks
{
    /// <summary>
    /// 1 turns a figure's own teal into the opposing side's coral. A figure holds no other cyan, so the drawing can measure the teal in
    /// a colour and turn just that much: rgb += max(min(g, b) - r, 0) * (1.58, -0.57, -0.63). Being a plain sum it also holds for
    /// half-transparent and filtered pixels.
    /// </summary>
    public float Opposing { get; set; }

    /// <summary>0 keeps the colours, 1 leaves greys.</summary>
    public float Grey { get; set; }

    /// <summary>Paints over the picture's shape; its opacity says how much.</summary>
    public Rgba Flash { get; set; }

    /// <summary>0 is whole, 1 gone; between them the picture falls apart in grains.</summary>
    public float Dissolve { get; set; }

    /// <summary>0 covers what lies behind, 1 only adds light to it.</summary>
    public float Glow { get; set; }

    internal readonly bool IsPlain => Opposing <= 0 && Grey <= 0 && Flash.A <= 0 && Dissolve <= 0;
}
