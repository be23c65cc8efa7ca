using System.Numerics;

namespace Quillmoor.Engine;

/// <summary>A rendered letter or outline on a page. Its size is zero when there is nothing to draw, as for a space.</summary>
/// <param name="Offset">From the pen position on the baseline to the lower left corner, in pixels.</param>
/// <param name="Size">Width and height in pixels.</param>
public readonly record struct Glyph(Texture Page, Vector2 Offset, Vector2 Size, Vector2 TextureMin, Vector2 TextureMax);
