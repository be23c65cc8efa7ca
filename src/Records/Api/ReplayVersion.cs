namespace Quillmoor.Records;

/// <summary>
/// Replays can only be watched in the version that recorded them, and only players with the same version meet. Increase it when the course
/// of battles, the units met on a battlefield or the ticks of the opening change. Changed unit data are detected anyway.
/// </summary>
public static class ReplayVersion
{
    public const int m_ReplayVersion = 19;
}
