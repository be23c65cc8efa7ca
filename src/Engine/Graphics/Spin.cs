namespace Quillmoor.Engine;

/// <summary>Turns its node steadily.</summary>
public sealed class Spin : Component
{
    /// <summary>Degrees a second; positive is counter-clockwise.</summary>
    public float Speed { get; set; } = -120;

    protected internal override void OnStep() => Node.LocalAngle = (Node.LocalAngle + (Speed * Delta)) % 360;
}
