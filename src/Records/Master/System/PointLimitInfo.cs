namespace Quillmoor.Records;

/// <summary>The maximum difference in arena points between two players, for searches repeated fewer than RetryCount times.</summary>
public sealed class PointLimitInfo
{
    public int RetryCount;
    public int PointLimit;
}
