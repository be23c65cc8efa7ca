using System.Numerics;

namespace Quillmoor.Engine;

/// <summary>A corner of a shape to draw.</summary>
/// <param name="Part">The point of the sprite that lies here, in fractions from its lower left corner.</param>
public readonly record struct Corner(Vector2 Place, Vector2 Part, Rgba Tint)
{
    internal static Corner Between(in Corner a, in Corner b, float t) =>
        new(Vector2.Lerp(a.Place, b.Place, t), Vector2.Lerp(a.Part, b.Part, t), Rgba.Mix(a.Tint, b.Tint, t));
}
