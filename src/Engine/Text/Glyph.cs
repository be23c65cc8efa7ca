using System.Numerics;

namespace Quillmoor.Engine;

/// <summary>A painted letter or outline on a page. Nothing to draw, as for a space, has no size.</summary>
/// <param name="Offset">From the pen on the base line to the piece's lower left corner, in pixels.</param>
/// <param name="Size">Width and height in pixels.</param>
public readonly record struct Glyph(Texture Page, Vector2 Offset, Vector2 Size, Vector2 TextureMin, Vector2 TextureMax);
