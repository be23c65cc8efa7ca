using System.Numerics;

namespace Quillmoor.Engine;

/// <summary>A vertex of a shape to draw.</summary>
/// <param name="Part">The sprite's point at this corner, in fractions from its lower left corner.</param>
public readonly record struct Corner(Vector2 Place, Vector2 Part, Rgba Tint)
{
    /// <summary>Writes the four corners of a rectangle, starting at the lower left and ending at the upper left.</summary>
    public static void SetRectangle(Span<Corner> corners, Box place, Box part, Rgba tint)
    {
        corners[0] = new Corner(place.Min, part.Min, tint);
        corners[1] = new Corner(new Vector2(place.Max.X, place.Min.Y), new Vector2(part.Max.X, part.Min.Y), tint);
        corners[2] = new Corner(place.Max, part.Max, tint);
        corners[3] = new Corner(new Vector2(place.Min.X, place.Max.Y), new Vector2(part.Min.X, part.Max.Y), tint);
    }

    internal static Corner Between(in Corner a, in Corner b, float t) =>
        new(Vector2.Lerp(a.Place, b.Place, t), Vector2.Lerp(a.Part, b.Part, t), Rgba.Mix(a.Tint, b.Tint, t));
}
