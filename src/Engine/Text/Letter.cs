namespace Quillmoor.Engine;

/// <summary>A character to show, with its markup and, after layout, its position.</summary>
internal struct Letter
{
    /// <summary>Index in the original text, including markup.</summary>
    public int Index;

    public int Rune;

    /// <summary>Width in fractions of the letter size.</summary>
    public float Advance;

    /// <summary>Letter size from markup; 0 uses the label's.</summary>
    public float Size;

    /// <summary>Colour from markup; null uses the label's.</summary>
    public Rgba? Colour;

    public float X;
    public float Baseline;
}
