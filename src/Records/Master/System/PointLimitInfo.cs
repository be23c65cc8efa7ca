namespace Quillmoor.Records;

/// <summary>How far apart in arena points two players may be while the search has been repeated fewer than that many times.</summary>
public sealed class PointLimitInfo
{
    public int RetryCount;
    public int PointLimit;
}
