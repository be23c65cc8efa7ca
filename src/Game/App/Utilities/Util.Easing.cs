namespace Quillmoor.Game;

/// <content>Easing functions: t is the elapsed time, b the start value, c the change, d the duration.</content>
public static partial class Util
{
    private const float BackOvershoot = 1.70158f;

    public static float easeInOutQuad(float t, float b, float c, float d) => b + (c * InOut(t / d, x => Power(x, 2)));

    public static float easeOutCubic(float t, float b, float c, float d) => b + (c * Out(t / d, x => Power(x, 3)));

    public static float easeInOutCubic(float t, float b, float c, float d) => b + (c * InOut(t / d, x => Power(x, 3)));

    public static float easeOutSine(float t, float b, float c, float d) => b + (c * Out(t / d, Sine));

    public static float easeInOutSine(float t, float b, float c, float d) => b + (c * InOut(t / d, Sine));

    public static float easeOutBack(float t, float b, float c, float d, float s = BackOvershoot) => b + (c * Out(t / d, x => Back(x, s)));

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

    private static float Back(float x, float overshoot) => x * x * (((overshoot + 1) * x) - overshoot);
}
