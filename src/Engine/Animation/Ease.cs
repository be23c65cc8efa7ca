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

    /// <summary>Starts at full speed.</summary>
    OutCirc,
}

public static class Easing
{
    /// <summary>Converts a linear progress to the eased one, both from 0 to 1.</summary>
    public static float Apply(this Ease ease, float t) => ease switch
    {
        Ease.Hold => t < 1 ? 0 : 1,
        Ease.In => Curve.Cubic(t),
        Ease.Out => Curve.Out(t, Curve.Cubic),
        Ease.InOut => Curve.InOut(t, Curve.Cubic),
        Ease.InBack => Curve.Back(t),
        Ease.OutBack => Curve.Out(t, Curve.Back),
        Ease.OutBounce => Curve.Out(t, Curve.Bounce),
        Ease.OutElastic => Curve.Out(t, Curve.Elastic),
        Ease.OutCirc => Curve.Out(t, Curve.Circ),
        _ => t,
    };
}
