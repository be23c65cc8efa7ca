using System.Numerics;

namespace Quillmoor.Game;

/// <summary>
/// Lets one picture serve both sides. Areas in the side's colour are painted teal, and nothing else on a figure contains any cyan: red is
/// never the smallest channel there. So the amount of teal in a colour can be measured while drawing, and exactly that much turned into
/// coral. This is a simple sum, so it also works for translucent, premultiplied and filtered pixels.
/// </summary>
public static class SideColour
{
    /// <summary>What the opposing side adds per unit of cyan.</summary>
    private static readonly Vector3 Opposing = new(1.58f, -0.57f, -0.63f);

    public static float Amount(Vector3 colour) => MathF.Max(MathF.Min(colour.Y, colour.Z) - colour.X, 0);

    /// <summary>Removes the cyan from a colour that belongs to neither side.</summary>
    public static Vector3 Neutral(Vector3 colour) => colour with { X = MathF.Max(colour.X, MathF.Min(colour.Y, colour.Z)) };

    /// <param name="pixels">Red, green, blue and alpha.</param>
    public static void TurnOpposing(Span<byte> pixels)
    {
        for (var i = 0; i < pixels.Length; i += 4)
        {
            var colour = new Vector3(pixels[i], pixels[i + 1], pixels[i + 2]);
            var teal = Amount(colour);
            if (teal > 0)
            {
                colour = Vector3.Clamp(colour + (teal * Opposing) + new Vector3(0.5f), Vector3.Zero, new Vector3(255));
                (pixels[i], pixels[i + 1], pixels[i + 2]) = ((byte)colour.X, (byte)colour.Y, (byte)colour.Z);
            }
        }
    }
}
