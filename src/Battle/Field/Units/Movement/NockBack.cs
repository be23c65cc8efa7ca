namespace Quillmoor.Battle;

/// <summary>A push away from the origin of a hit, which soon loses its strength.</summary>
internal struct NockBack
{
    public Vec2 Vec;

    /// <summary>Seconds left.</summary>
    public float Time;

    public float Power;

    /// <summary>Seconds for which the unit then stands still.</summary>
    public float StopTime;
}
