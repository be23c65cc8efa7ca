namespace Quillmoor.Engine;

/// <summary>Rotates its node at a constant speed.</summary>
public sealed class Spin : Component
{
    /// <summary>Degrees per second; positive is counter-clockwise.</summary>
    public float Speed { get; set; } = -120;

    protected internal override void OnStep() => Node.LocalAngle = (Node.LocalAngle + (Speed * Delta)) % 360;
}
