using System.Numerics;

namespace Quillmoor.Engine;

/// <summary>
/// A letter, or its outline, ready to be drawn: a piece of a page of white glyphs on a parallelogram in the node's own measure.
/// </summary>
/// <param name="Corner">Lower left corner.</param>
/// <param name="Right">From there to the lower right corner.</param>
/// <param name="Up">From there to the upper left corner.</param>
/// <param name="TextureMin">Upper left corner of the piece, in fractions of the page.</param>
/// <param name="TextureMax">Lower right corner of the piece, in fractions of the page.</param>
/// <param name="Colour">Holds the visual's tint already, but not the opacity of the groups above.</param>
public readonly record struct GlyphQuad(
    Texture Page, Vector2 Corner, Vector2 Right, Vector2 Up, Vector2 TextureMin, Vector2 TextureMax, Rgba Colour);
