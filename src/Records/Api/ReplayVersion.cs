namespace Quillmoor.Records;

/// <summary>
/// Replays can be watched only by the version that recorded them, and players meet only those of the same: whoever changes how battles go,
/// what units meet on a battlefield, or how many ticks the opening takes, raises it. Changed units are noticed without it.
/// </summary>
public static class ReplayVersion
{
    public const int Current = 18;
}
