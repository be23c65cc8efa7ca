using System.Numerics;

namespace Quillmoor.Engine;

/// <summary>
/// A visual made of letters. Letters are rendered at the size at which they appear, and placed at whole pixels from the node's position.
/// For sharp letters, an unrotated node's position has to be drawn on a whole pixel too.
/// </summary>
public abstract class GlyphVisual : Visual
{
    /// <summary>The quads to draw, back to front; valid until the next call.</summary>
    /// <param name="pixelsPerMeasure">Pixels of the target per local unit.</param>
    public abstract ReadOnlySpan<GlyphQuad> Quads(float pixelsPerMeasure);

    protected internal override void Draw(Painter painter)
    {
        painter.SnapToPixels();
        Span<Corner> corners = stackalloc Corner[4];
        foreach (ref readonly var quad in Quads(painter.PixelsPerMeasure))
        {
            var (left, right) = (quad.TextureMin.X, quad.TextureMax.X);
            var (top, bottom) = (1 - quad.TextureMin.Y, 1 - quad.TextureMax.Y);
            corners[0] = new Corner(quad.Corner, new Vector2(left, bottom), quad.Colour);
            corners[1] = new Corner(quad.Corner + quad.Right, new Vector2(right, bottom), quad.Colour);
            corners[2] = new Corner(quad.Corner + quad.Right + quad.Up, new Vector2(right, top), quad.Colour);
            corners[3] = new Corner(quad.Corner + quad.Up, new Vector2(left, top), quad.Colour);
            painter.Draw(quad.Page.Whole, corners, default);
        }
    }
}
