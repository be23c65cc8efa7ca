namespace Quillmoor.Engine;

/// <summary>One character that is to be shown, with what markup says about it and, once laid out, its place.</summary>
internal struct Letter
{
    /// <summary>Where it stands in the text that was set, markup counted.</summary>
    public int Index;

    public int Rune;

    /// <summary>Width in fractions of the letter size.</summary>
    public float Advance;

    /// <summary>Letter size by markup; 0 for the label's own.</summary>
    public float Size;

    /// <summary>Colour by markup; none for the label's own.</summary>
    public Rgba? Colour;

    public float X;
    public float Baseline;
}
