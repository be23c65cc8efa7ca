namespace Quillmoor.ContentBuilder;

/// <summary>
/// Patterns that a recipe can paint on any solid: hem and hem-at (everything below), cap and cap-at (everything above), stripe and
/// stripe-width (down the front), emblem with emblem-color, emblem-at and emblem-size (on the front), cut-below and cut-above (holes).
/// </summary>
public static class Patterns
{
    public static PaintRule? Read(FigureBuilder b, float hemAt = -.5f, float capAt = .5f, float stripeWidth = .07f, float emblemSize = .1f)
    {
        var hem = b.Optional("hem");
        hemAt = b.Number("hem-at", hemAt);
        var cap = b.Optional("cap");
        capAt = b.Number("cap-at", capAt);
        var stripe = b.Optional("stripe");
        stripeWidth = b.Number("stripe-width", stripeWidth);
        var cutBelow = b.Number("cut-below", float.MinValue);
        var cutAbove = b.Number("cut-above", float.MaxValue);
        var emblem = b.Word("emblem", "none");
        var emblemColor = b.Material("emblem-color", "light-brass");
        var emblemAt = b.Point("emblem-at", 0, 0, 0);
        emblemSize = b.Number("emblem-size", emblemSize);
        if (hem == null && cap == null && stripe == null && emblem == "none" && cutBelow == float.MinValue && cutAbove == float.MaxValue)
        {
            return null;
        }

        return (p, own) =>
            p.Y < cutBelow || p.Y > cutAbove ? null
            : hem != null && p.Y < hemAt ? hem
            : cap != null && p.Y > capAt ? cap
            : p.Z > 0 && Outlines.In(emblem, p.X - emblemAt.X, p.Y - emblemAt.Y, emblemSize) ? emblemColor
            : stripe != null && p.Z > 0 && MathF.Abs(p.X) < stripeWidth ? stripe
            : own;
    }
}
