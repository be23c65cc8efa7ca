namespace Quillmoor.Records;

/// <summary>Where a page stands in a list that the server cuts into pages.</summary>
public sealed class PAGE_DATA
{
    public int m_PageNow;
    public int m_PageMax;
    public int m_DispNum;

    /// <summary>Entries in all.</summary>
    public int m_Count;
}
