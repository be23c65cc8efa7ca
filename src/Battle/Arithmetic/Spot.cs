namespace Quillmoor.Battle;

/// <summary>
/// A point on the ground and how far above it something is drawn. The height never enters a distance, so that a client that
/// draws the field turned round still draws it upwards.
/// </summary>
public readonly record struct Spot(Vec2 Ground, float Height = 0)
{
    public static implicit operator Spot(Vec2 ground) => new(ground);
}
