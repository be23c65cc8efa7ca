namespace Quillmoor.Battle;

/// <summary>
/// A point on the ground, and the height above it at which something is drawn. Distances ignore the height, so that a client with a rotated
/// view still draws it upwards.
/// </summary>
public readonly record struct Spot(Vec2 Ground, float Height = 0)
{
    public static implicit operator Spot(Vec2 ground) => new(ground);
}
