using System.Numerics;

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

    /// <summary>0 is up, clockwise is positive.</summary>
    public static float Vector2Rot(float x, float y) => MathF.Atan2(x, y) / Radians;

    /// <summary>Direction between two points in radians: 0 is up, clockwise, less than a full turn.</summary>
    public static float Calc2PointAngle(Vector2 start, Vector2 end)
    {
        var angle = MathF.Atan2(end.X - start.X, end.Y - start.Y);
        return angle < 0 ? angle + MathF.Tau : angle;
    }

    public static float CalcVec2Length(Vector2 start, Vector2 end) => Vector2.Distance(start, end);

    public static bool feq(float a, float b) => MathF.Abs(a - b) < 0.01f;

    /// <summary>Whether the lines p1-p2 and p3-p4 cross between their ends, and where.</summary>
    public static bool Cross_LineVSLine(Vector2 p1, Vector2 p2, Vector2 p3, Vector2 p4, out Vector2 crossing)
    {
        crossing = default;
        var (a, b, gap) = (p2 - p1, p4 - p3, p3 - p1);
        var area = (a.X * b.Y) - (a.Y * b.X);
        if (area == 0)
        {
            return false;
        }

        var alongA = ((gap.X * b.Y) - (gap.Y * b.X)) / area;
        var alongB = ((gap.X * a.Y) - (gap.Y * a.X)) / area;
        crossing = p1 + (a * alongA);
        return alongA is >= 0 and <= 1 && alongB is >= 0 and <= 1;
    }
}
