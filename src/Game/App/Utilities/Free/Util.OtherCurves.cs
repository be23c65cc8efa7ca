using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <content>More easing functions.</content>
public static partial class Util
{
    private const float InOutOvershoot = 1.525f;
    private const float InOutStroke = 0.45f;

    public static float easeInQuad(float t, float b, float c, float d) => b + (c * Curve.Quad(t / d));

    public static float easeInCubic(float t, float b, float c, float d) => b + (c * Curve.Cubic(t / d));

    public static float easeInQuart(float t, float b, float c, float d) => b + (c * Curve.Quart(t / d));

    public static float easeOutQuart(float t, float b, float c, float d) => b + (c * Curve.Out(t / d, Curve.Quart));

    public static float easeInOutQuart(float t, float b, float c, float d) => b + (c * Curve.InOut(t / d, Curve.Quart));

    public static float easeOutQuint(float t, float b, float c, float d) => b + (c * Curve.Out(t / d, Curve.Quint));

    public static float easeInOutQuint(float t, float b, float c, float d) => b + (c * Curve.InOut(t / d, Curve.Quint));

    public static float easeInSine(float t, float b, float c, float d) => b + (c * Curve.Sine(t / d));

    public static float easeInExpo(float t, float b, float c, float d) => b + (c * Curve.Expo(t / d));

    public static float easeOutExpo(float t, float b, float c, float d) => b + (c * Curve.Out(t / d, Curve.Expo));

    public static float easeInOutExpo(float t, float b, float c, float d) => b + (c * Curve.InOut(t / d, Curve.Expo));

    public static float easeInCirc(float t, float b, float c, float d) => b + (c * Curve.Circ(t / d));

    public static float easeOutCirc(float t, float b, float c, float d) => b + (c * Curve.Out(t / d, Curve.Circ));

    public static float easeInOutCirc(float t, float b, float c, float d) => b + (c * Curve.InOut(t / d, Curve.Circ));

    public static float easeInElastic(float t, float b, float c, float d) => b + (c * Curve.Elastic(t / d));

    public static float easeOutElastic(float t, float b, float c, float d) => b + (c * Curve.Out(t / d, Curve.Elastic));

    public static float easeInOutElastic(float t, float b, float c, float d) =>
        b + (c * Curve.InOut(t / d, x => Curve.Elastic(x, InOutStroke)));

    public static float easeInBack(float t, float b, float c, float d, float s = Overshoot) =>
        b + (c * Curve.Back(t / d, s));

    public static float easeInOutBack(float t, float b, float c, float d, float s = Overshoot) =>
        b + (c * Curve.InOut(t / d, x => Curve.Back(x, s * InOutOvershoot)));

    public static float easeInBounce(float t, float b, float c, float d) => b + (c * Curve.Bounce(t / d));

    public static float easeOutBounce(float t, float b, float c, float d) => b + (c * Curve.Out(t / d, Curve.Bounce));

    public static float easeInOutBounce(float t, float b, float c, float d) => b + (c * Curve.InOut(t / d, Curve.Bounce));
}
