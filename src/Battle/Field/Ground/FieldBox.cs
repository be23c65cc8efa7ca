namespace Quillmoor.Battle;

/// <summary>A rectangle on the field.</summary>
public readonly record struct FieldBox(float X1, float Y1, float X2, float Y2)
{
    /// <summary>How far the place is from the box; 0 inside.</summary>
    public float DistanceFrom(Vec2 place) =>
        Vec2.Distance(place, new Vec2(MathF.Min(MathF.Max(place.X, X1), X2), MathF.Min(MathF.Max(place.Y, Y1), Y2)));
}
