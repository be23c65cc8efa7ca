namespace Quillmoor.Engine;

/// <summary>
/// Turns a figure's own teal into the opposing side's coral. A figure holds no other cyan, so the teal in a colour can be measured, and
/// just that much of it turned. Being a plain sum this also holds for half-transparent pixels.
/// </summary>
internal static class SideColour
{
    private const float Red = 1.58f;
    private const float Green = -0.57f;
    private const float Blue = -0.63f;

    public static void TurnOpposing(Span<byte> pixels)
    {
        for (var i = 0; i < pixels.Length; i += 4)
        {
            var teal = Math.Min(pixels[i + 1], pixels[i + 2]) - pixels[i];
            if (teal > 0)
            {
                pixels[i] = Add(pixels[i], teal * Red);
                pixels[i + 1] = Add(pixels[i + 1], teal * Green);
                pixels[i + 2] = Add(pixels[i + 2], teal * Blue);
            }
        }
    }

    private static byte Add(byte part, float more) => (byte)Math.Clamp(part + more + 0.5f, 0, 255);
}
