namespace Quillmoor.Records;

/// <summary>Replays can be watched only by the version that recorded them.</summary>
public static class ReplayVersion
{
    public const int Current = 16;
}
