namespace Quillmoor.Game;

/// <content>Curves of movement: t is the time gone by, b the start value, c the change, d the duration.</content>
public static partial class Util
{
    private const float BackOvershoot = 1.70158f;

    public static float easeInQuad(float t, float b, float c, float d) => b + (c * Power(t / d, 2));

    public static float easeOutQuad(float t, float b, float c, float d) => b + (c * Out(t / d, x => Power(x, 2)));

    public static float easeInOutQuad(float t, float b, float c, float d) => b + (c * InOut(t / d, x => Power(x, 2)));

    public static float easeInCubic(float t, float b, float c, float d) => b + (c * Power(t / d, 3));

    public static float easeOutCubic(float t, float b, float c, float d) => b + (c * Out(t / d, x => Power(x, 3)));

    public static float easeInOutCubic(float t, float b, float c, float d) => b + (c * InOut(t / d, x => Power(x, 3)));

    public static float easeInQuart(float t, float b, float c, float d) => b + (c * Power(t / d, 4));

    public static float easeOutQuart(float t, float b, float c, float d) => b + (c * Out(t / d, x => Power(x, 4)));

    public static float easeInOutQuart(float t, float b, float c, float d) => b + (c * InOut(t / d, x => Power(x, 4)));

    public static float easeInQuint(float t, float b, float c, float d) => b + (c * Power(t / d, 5));

    public static float easeOutQuint(float t, float b, float c, float d) => b + (c * Out(t / d, x => Power(x, 5)));

    public static float easeInOutQuint(float t, float b, float c, float d) => b + (c * InOut(t / d, x => Power(x, 5)));

    public static float easeInSine(float t, float b, float c, float d) => b + (c * Sine(t / d));

    public static float easeOutSine(float t, float b, float c, float d) => b + (c * Out(t / d, Sine));

    public static float easeInOutSine(float t, float b, float c, float d) => b + (c * InOut(t / d, Sine));

    public static float easeInExpo(float t, float b, float c, float d) => b + (c * Expo(t / d));

    public static float easeOutExpo(float t, float b, float c, float d) => b + (c * Out(t / d, Expo));

    public static float easeInOutExpo(float t, float b, float c, float d) => b + (c * InOut(t / d, Expo));

    public static float easeInCirc(float t, float b, float c, float d) => b + (c * Circ(t / d));

    public static float easeOutCirc(float t, float b, float c, float d) => b + (c * Out(t / d, Circ));

    public static float easeInOutCirc(float t, float b, float c, float d) => b + (c * InOut(t / d, Circ));

    public static float easeInElastic(float t, float b, float c, float d) => b + (c * Elastic(t / d, 0.3f));

    public static float easeOutElastic(float t, float b, float c, float d) => b + (c * Out(t / d, x => Elastic(x, 0.3f)));

    public static float easeInOutElastic(float t, float b, float c, float d) => b + (c * InOut(t / d, x => Elastic(x, 0.45f)));

    public static float easeInBack(float t, float b, float c, float d, float s = BackOvershoot) => b + (c * Back(t / d, s));

    public static float easeOutBack(float t, float b, float c, float d, float s = BackOvershoot) => b + (c * Out(t / d, x => Back(x, s)));

    public static float easeInOutBack(float t, float b, float c, float d, float s = BackOvershoot) => b + (c * InOut(t / d, x => Back(x, s * 1.525f)));

    public static float easeInBounce(float t, float b, float c, float d) => b + (c * Out(t / d, Bounce));

    public static float easeOutBounce(float t, float b, float c, float d) => b + (c * Bounce(t / d));

    public static float easeInOutBounce(float t, float b, float c, float d) => b + (c * InOut(t / d, x => Out(x, Bounce)));

    private static float Out(float x, Func<float, float> curve) => 1 - curve(1 - x);

    private static float InOut(float x, Func<float, float> curve) => x < 0.5f ? curve(2 * x) / 2 : 1 - (curve(2 - (2 * x)) / 2);

    private static float Power(float x, int exponent)
    {
        var result = x;
        for (var i = 1; i < exponent; i++)
        {
            result *= x;
        }

        return result;
    }

    private static float Sine(float x) => 1 - MathF.Cos(x * MathF.PI / 2);

    private static float Expo(float x) => x <= 0 ? 0 : x >= 1 ? 1 : MathF.Pow(2, 10 * (x - 1));

    private static float Circ(float x) => 1 - MathF.Sqrt(Math.Max(0, 1 - (x * x)));

    private static float Elastic(float x, float period) =>
        x <= 0 ? 0 : x >= 1 ? 1 : -MathF.Pow(2, 10 * (x - 1)) * MathF.Sin((x - 1 - (period / 4)) * 2 * MathF.PI / period);

    private static float Back(float x, float overshoot) => x * x * (((overshoot + 1) * x) - overshoot);

    /// <summary>Falls and bounces: the end of the movement, so this is the "out" form.</summary>
    private static float Bounce(float x)
    {
        const float strength = 7.5625f;
        const float part = 2.75f;
        var (middle, height) = x < 1 / part ? (0, 0)
            : x < 2 / part ? (1.5f / part, 0.75f)
            : x < 2.5f / part ? (2.25f / part, 0.9375f)
            : (2.625f / part, 0.984375f);
        return (strength * (x - middle) * (x - middle)) + height;
    }
}
