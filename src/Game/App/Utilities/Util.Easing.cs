using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <content>Easing functions: t is the elapsed time, b the start value, c the change, d the duration.</content>
public static partial class Util
{
    private const float Overshoot = 1.70158f;

    public static float easeOutQuad(float t, float b, float c, float d) => b + (c * Curve.Out(t / d, Curve.Quad));

    public static float easeInOutQuad(float t, float b, float c, float d) => b + (c * Curve.InOut(t / d, Curve.Quad));

    public static float easeOutCubic(float t, float b, float c, float d) => b + (c * Curve.Out(t / d, Curve.Cubic));

    public static float easeInOutCubic(float t, float b, float c, float d) => b + (c * Curve.InOut(t / d, Curve.Cubic));

    public static float easeInQuint(float t, float b, float c, float d) => b + (c * Curve.Quint(t / d));

    public static float easeOutSine(float t, float b, float c, float d) => b + (c * Curve.Out(t / d, Curve.Sine));

    public static float easeInOutSine(float t, float b, float c, float d) => b + (c * Curve.InOut(t / d, Curve.Sine));

    public static float easeOutBack(float t, float b, float c, float d, float s = Overshoot) =>
        b + (c * Curve.Out(t / d, x => Curve.Back(x, s)));
}
