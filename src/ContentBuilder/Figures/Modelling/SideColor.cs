using System.Numerics;

namespace Quillmoor.ContentBuilder;

/// <summary>
/// How one picture serves both sides. Side-coloured areas are painted teal, and nothing else on a figure holds any cyan: red is never
/// the smallest channel there. So whoever draws a figure can measure the teal in a colour and turn just that much of it into coral:
/// <code>color.rgb += max(min(color.g, color.b) - color.r, 0) * vec3(1.58, -0.57, -0.63)</code>
/// The rule is a plain sum, so it also holds for half-transparent, premultiplied and filtered pixels.
/// </summary>
public static class SideColor
{
    /// <summary>What the opposing side adds for each unit of cyan.</summary>
    public static readonly Vector3 Opposing = new(1.58f, -.57f, -.63f);

    public static float Amount(Vector3 color) => MathF.Max(MathF.Min(color.Y, color.Z) - color.X, 0);

    public static Vector3 ToOpposing(Vector3 color) => color + Amount(color) * Opposing;

    /// <summary>Takes the cyan out of a colour that belongs to no side.</summary>
    public static Vector3 Neutral(Vector3 color) => color with { X = MathF.Max(color.X, MathF.Min(color.Y, color.Z)) };
}
