namespace Quillmoor.Records;

/// <summary>The position of a page in a list that the server splits into pages.</summary>
public sealed class PAGE_DATA
{
    public int m_PageNow;
    public int m_PageMax;
    public int m_DispNum;

    /// <summary>Total number of entries.</summary>
    public int m_Count;
}
