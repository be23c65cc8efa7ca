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

    public static byte[] ToOpposing(byte[] pixels)
    {
        var result = (byte[])pixels.Clone();
        for (var i = 0; i < result.Length; i += 4)
        {
            var teal = Math.Min(result[i + 1], result[i + 2]) - result[i];
            if (teal > 0)
            {
                result[i] = Add(result[i], teal * Red);
                result[i + 1] = Add(result[i + 1], teal * Green);
                result[i + 2] = Add(result[i + 2], teal * Blue);
            }
        }

        return result;
    }

    private static byte Add(byte part, float more) => (byte)Math.Clamp(part + more + 0.5f, 0, 255);
}
