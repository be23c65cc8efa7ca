using Quillmoor.Engine;

namespace Quillmoor.Game;

public static class Util_Screen
{
    /// <summary>
    /// Half the height a camera must show so that the whole reference width stays visible on a narrower window. Cameras of the engine do so
    /// themselves; this is for who has to know.
    /// </summary>
    public static float CalcOrthographicSize(float size, float windowWidth, float windowHeight)
    {
        const float reference = ReferenceScreen.Width / ReferenceScreen.Height;
        var narrower = reference / (windowWidth / windowHeight);
        return (size <= 0 ? Camera.NormalHalfHeight : size) * Math.Max(1, narrower);
    }
}
