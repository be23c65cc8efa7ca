namespace Quillmoor.Engine;

/// <summary>
/// A visual made of letters. Letters are painted for the size at which they appear, and placed on whole pixels from the node's position:
/// whoever draws an unturned node puts that position on a whole pixel too, and the letters stay crisp.
/// </summary>
public abstract class GlyphVisual : Visual
{
    /// <summary>What to draw, back to front; valid until the next call.</summary>
    /// <param name="pixelsPerMeasure">Pixels of the picture that is drawn to one of the node's own measure.</param>
    public abstract ReadOnlySpan<GlyphQuad> Quads(float pixelsPerMeasure);
}
