namespace Quillmoor.Records;

/// <summary>
/// Replays can be watched only by the version that recorded them: whoever changes how battles go, or how many ticks their opening takes, raises
/// it. Changed units are noticed without it.
/// </summary>
public static class ReplayVersion
{
    public const int Current = 17;
}
