using System.Numerics;

namespace Quillmoor.Engine;

/// <summary>A letter or its outline, ready to draw: part of a page of white glyphs on a parallelogram in local coordinates.</summary>
/// <param name="Corner">Lower left corner.</param>
/// <param name="Right">From there to the lower right corner.</param>
/// <param name="Up">From there to the upper left corner.</param>
/// <param name="TextureMin">Upper left corner on the page, in fractions of its size.</param>
/// <param name="TextureMax">Lower right corner on the page, in fractions of its size.</param>
/// <param name="Colour">Includes the visual's tint, but not the opacity of the groups above.</param>
public readonly record struct GlyphQuad(
    Texture Page, Vector2 Corner, Vector2 Right, Vector2 Up, Vector2 TextureMin, Vector2 TextureMax, Rgba Colour);
