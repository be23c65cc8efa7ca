namespace Quillmoor.Game;

/// <content>Angles, in degrees unless said otherwise, and plane geometry.</content>
public static partial class Util
{
    private const float Radians = 0.017453292f;

    public static float CosEx(float angle) => MathF.Cos(angle * Radians);

    public static float SinEx(float angle) => MathF.Sin(angle * Radians);

    /// <summary>By whole turns into 0 to 360; 360 stays.</summary>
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

    /// <summary>By whole turns to above -180 and up to 180.</summary>
    public static float AngleNormalizePi(float angle)
    {
        var turned = AngleNormalize(angle);
        return turned > 180 ? turned - 360 : turned;
    }

    /// <summary>The shorter way from b to a.</summary>
    public static float AngleSub(float a, float b) => AngleNormalizePi(AngleNormalize(a) - AngleNormalize(b));
}
