namespace Quillmoor.Battle;

public static class Measure
{
    /// <summary>Seconds of battle time in one tick.</summary>
    public const float FixedDeltaTime = 0.033f;

    /// <summary>Length of a second for clocks and flights that count ticks.</summary>
    public const float TicksPerSecond = 30;

    /// <summary>Size of a grid unit in world units. The tables state ranges and speeds in grid units.</summary>
    public const float OneGridSize = 0.32f;
}
