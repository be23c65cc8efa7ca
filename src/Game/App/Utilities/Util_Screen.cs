using Quillmoor.Engine;

namespace Quillmoor.Game;

public static class Util_Screen
{
    /// <summary>
    /// Half the height a camera must show to keep the whole reference width visible in a narrower window. The engine's cameras do this
    /// themselves; this is for code that needs the value.
    /// </summary>
    public static float CalcOrthographicSize(float size, float windowWidth, float windowHeight)
    {
        const float reference = ReferenceScreen.Width / ReferenceScreen.Height;
        var narrower = reference / (windowWidth / windowHeight);
        return (size <= 0 ? Camera.NormalHalfHeight : size) * Math.Max(1, narrower);
    }
}
