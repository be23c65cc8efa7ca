namespace Quillmoor.Battle;

public static class Measure
{
    /// <summary>Seconds of battle time in one tick.</summary>
    public const float FixedDeltaTime = 0.033f;

    /// <summary>What clocks and flights that count ticks take for a second.</summary>
    public const float TicksPerSecond = 30;

    /// <summary>Length of one grid unit, in which the rows state ranges and speeds, in world units.</summary>
    public const float OneGridSize = 0.32f;
}
