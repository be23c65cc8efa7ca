namespace Quillmoor.Battle;

/// <summary>
/// Arithmetic with bit-identical results on every machine: single precision, only basic operations and the square root, in a fixed order.
/// The platform's own functions may differ between processors.
/// </summary>
public static class BattleMath
{
    private const float Pi = 3.14159274f;
    private const float DegreesToRadians = 0.017453292f;
    private const float RadiansToDegrees = 57.29578f;

    // Pi in two parts: multiples of the first are exact.
    private const float PiHigh = 3.140625f;
    private const float PiLow = 0.000967653589793f;

    /// <summary>Tangent of 22.5 degrees.</summary>
    private const float TanEighthTurn = 0.41421357f;

    public static float Sin(float radians)
    {
        var x = ReduceToHalfTurn(radians, out var sign);
        var xx = x * x;
        var sum = -2.50521084e-8f;
        sum = sum * xx + 2.75573192e-6f;
        sum = sum * xx - 1.98412698e-4f;
        sum = sum * xx + 8.33333333e-3f;
        sum = sum * xx - 0.166666667f;
        return sign * (x + x * xx * sum);
    }

    public static float Cos(float radians)
    {
        var x = ReduceToHalfTurn(radians, out var sign);
        var xx = x * x;
        var sum = 2.08767570e-9f;
        sum = sum * xx - 2.75573192e-7f;
        sum = sum * xx + 2.48015873e-5f;
        sum = sum * xx - 1.38888889e-3f;
        sum = sum * xx + 4.16666667e-2f;
        sum = sum * xx - 0.5f;
        return sign * (1 + xx * sum);
    }

    public static float SinEx(float degrees) => Sin(degrees * DegreesToRadians);

    public static float CosEx(float degrees) => Cos(degrees * DegreesToRadians);

    /// <summary>The angle of the point (x, y) from the x axis, in radians.</summary>
    public static float Atan2(float y, float x)
    {
        var across = MathF.Abs(x);
        var up = MathF.Abs(y);
        var larger = MathF.Max(across, up);
        if (larger == 0)
        {
            return 0;
        }

        var angle = AtanOfRatio(MathF.Min(across, up) / larger);
        if (up > across)
        {
            angle = Pi / 2 - angle;
        }

        if (x < 0)
        {
            angle = Pi - angle;
        }

        return y < 0 ? -angle : angle;
    }

    /// <summary>The facing of a direction, in degrees: 0 is +y, 90 is +x.</summary>
    public static float FacingOf(Vec2 direction) => Atan2(direction.X, direction.Y) * RadiansToDegrees;

    /// <summary>Normalises an angle in degrees to (-180, 180].</summary>
    public static float AngleNormalizePi(float degrees)
    {
        degrees = ToFullTurn(degrees);
        return degrees > 180 ? degrees - 360 : degrees;
    }

    /// <summary>The first angle minus the second, in (-180, 180].</summary>
    public static float AngleSub(float degrees1, float degrees2) => AngleNormalizePi(ToFullTurn(degrees1) - ToFullTurn(degrees2));

    public static bool feq(float a, float b) => MathF.Abs(a - b) < 0.01f;

    /// <summary>Slow, fast, slow, from 0 to 1.</summary>
    public static float easeInOutQuad(float t)
    {
        t /= 0.5f;
        return t < 1 ? 0.5f * t * t : -0.5f * ((t - 1) * (t - 3) - 1);
    }

    /// <summary>Truncates to a whole number. Values out of range are clamped, and NaN gives 0.</summary>
    public static int ToInt(float value) =>
        value switch
        {
            >= 2147483648f => int.MaxValue,
            <= -2147483648f => int.MinValue,
            float.NaN => 0,
            _ => (int)value
        };

    public static int CeilToInt(float value) => ToInt(MathF.Ceiling(value));

    private static float ReduceToHalfTurn(float radians, out float sign)
    {
        var halfTurns = MathF.Floor(radians / Pi + 0.5f);
        sign = halfTurns - MathF.Floor(halfTurns / 2) * 2 == 0 ? 1 : -1;
        return radians - halfTurns * PiHigh - halfTurns * PiLow;
    }

    /// <summary>For ratios from 0 to 1.</summary>
    private static float AtanOfRatio(float ratio)
    {
        var turned = ratio > TanEighthTurn;
        var t = turned ? (ratio - 1) / (ratio + 1) : ratio;
        var tt = t * t;
        var sum = -1f / 15;
        sum = sum * tt + 1f / 13;
        sum = sum * tt - 1f / 11;
        sum = sum * tt + 1f / 9;
        sum = sum * tt - 1f / 7;
        sum = sum * tt + 1f / 5;
        sum = sum * tt - 1f / 3;
        var angle = t + t * tt * sum;
        return turned ? Pi / 4 + angle : angle;
    }

    private static float ToFullTurn(float degrees)
    {
        // Real angles are within a few turns; NaN and huge values must not loop for ever.
        if (!(MathF.Abs(degrees) < 100000))
        {
            return 0;
        }

        while (degrees > 360)
        {
            degrees -= 360;
        }

        while (degrees < 0)
        {
            degrees += 360;
        }

        return degrees;
    }
}
