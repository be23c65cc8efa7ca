namespace Quillmoor.Game;

/// <content>Angles, in degrees unless stated otherwise, and plane geometry.</content>
public static partial class Util
{
    private const float Radians = 0.017453292f;

    public static float CosEx(float angle) => MathF.Cos(angle * Radians);

    public static float SinEx(float angle) => MathF.Sin(angle * Radians);

    /// <summary>Normalises to 0 to 360; 360 itself is kept.</summary>
    public static float AngleNormalize(float angle)
    {
        while (angle < 0)
        {
            angle += 360;
        }

        while (angle > 360)
        {
            angle -= 360;
        }

        return angle;
    }

    /// <summary>Normalises to above -180 and up to 180.</summary>
    public static float AngleNormalizePi(float angle)
    {
        var turned = AngleNormalize(angle);
        return turned > 180 ? turned - 360 : turned;
    }

    /// <summary>The shorter rotation from b to a.</summary>
    public static float AngleSub(float a, float b) => AngleNormalizePi(AngleNormalize(a) - AngleNormalize(b));
}
