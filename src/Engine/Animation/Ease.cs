namespace Quillmoor.Engine;

/// <summary>How a value is interpolated between keys.</summary>
public enum Ease
{
    Linear,

    /// <summary>Keeps the old value until the next key.</summary>
    Hold,

    In,
    Out,
    InOut,

    /// <summary>Moves back a little first.</summary>
    InBack,

    /// <summary>Overshoots a little at the end.</summary>
    OutBack,

    OutBounce,
    OutElastic,
}

public static class Easing
{
    /// <summary>Converts a linear progress to the eased one, both from 0 to 1.</summary>
    public static float Apply(this Ease ease, float t) => ease switch
    {
        Ease.Hold => t < 1 ? 0 : 1,
        Ease.In => t * t * t,
        Ease.Out => 1 - ((1 - t) * (1 - t) * (1 - t)),
        Ease.InOut => t < 0.5f ? 4 * t * t * t : 1 - (4 * (1 - t) * (1 - t) * (1 - t)),
        Ease.InBack => 1 - OutBack(1 - t),
        Ease.OutBack => OutBack(t),
        Ease.OutBounce => OutBounce(t),
        Ease.OutElastic => t is 0 or 1 ? t : 1 + (MathF.Pow(2, -10 * t) * MathF.Sin(((t * 10) - 0.75f) * (2 * MathF.PI / 3))),
        _ => t,
    };

    private static float OutBack(float t)
    {
        const float Overshoot = 1.70158f;
        var u = t - 1;
        return 1 + (u * u * (((Overshoot + 1) * u) + Overshoot));
    }

    private static float OutBounce(float t)
    {
        const float Height = 7.5625f;
        const float Step = 1 / 2.75f;
        var (middle, floor) = t switch
        {
            < Step => (0f, 0f),
            < 2 * Step => (1.5f * Step, 0.75f),
            < 2.5f * Step => (2.25f * Step, 0.9375f),
            _ => (2.625f * Step, 0.984375f),
        };
        return (Height * (t - middle) * (t - middle)) + floor;
    }
}
