namespace Quillmoor.Engine;

/// <summary>
/// The shapes of movements that begin slowly: the way for a time, both from 0 to 1. <see cref="Out"/> turns a shape round, so that it ends
/// slowly, <see cref="InOut"/> does both.
/// </summary>
public static class Curve
{
    private const float Overshoot = 1.70158f;

    public static float Quad(float t) => t * t;

    public static float Cubic(float t) => t * t * t;

    public static float Quart(float t) => t * t * t * t;

    public static float Quint(float t) => t * t * t * t * t;

    public static float Sine(float t) => 1 - MathF.Cos(t * MathF.PI / 2);

    public static float Expo(float t) => t <= 0 ? 0 : MathF.Pow(2, 10 * (t - 1));

    public static float Circ(float t) => 1 - MathF.Sqrt(Math.Max(0, 1 - (t * t)));

    /// <summary>Moves back a little first.</summary>
    public static float Back(float t) => Back(t, Overshoot);

    public static float Back(float t, float overshoot) => t * t * (((overshoot + 1) * t) - overshoot);

    /// <summary>Swings with growing strokes.</summary>
    public static float Elastic(float t) => Elastic(t, 0.3f);

    /// <param name="period">The duration of a stroke.</param>
    public static float Elastic(float t, float period) =>
        t is 0 or 1 ? t : -MathF.Pow(2, 10 * (t - 1)) * MathF.Sin((t - 1 - (period / 4)) * (2 * MathF.PI / period));

    /// <summary>Bounces higher and higher.</summary>
    public static float Bounce(float t)
    {
        const float height = 7.5625f;
        const float step = 1 / 2.75f;
        var left = 1 - t;
        var (middle, floor) = left switch
        {
            < step => (0f, 0f),
            < 2 * step => (1.5f * step, 0.75f),
            < 2.5f * step => (2.25f * step, 0.9375f),
            _ => (2.625f * step, 0.984375f),
        };
        return 1 - (height * (left - middle) * (left - middle)) - floor;
    }

    public static float Out(float t, Func<float, float> shape) => 1 - shape(1 - t);

    public static float InOut(float t, Func<float, float> shape) => t < 0.5f ? shape(2 * t) / 2 : 1 - (shape(2 - (2 * t)) / 2);
}
