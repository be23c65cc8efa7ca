namespace Quillmoor.Records;

public sealed class CMS_SYSTEM_DICT() : MasterDict<int, CMS_SYSTEM>("CMS_SYSTEM", "m_SystemId")
{
    public static CMS_SYSTEM_DICT Instance { get; } = new();

    /// <summary>Whether to ask players for a review: 21 after several wins in a row, 22 after a promotion, 23 after a chapter.</summary>
    public bool IsStoreReview(int systemId) => Find(systemId) is { m_SystemStatus: > 0 };

    protected override bool Prepare(CMS_SYSTEM row, out int key)
    {
        key = row.m_SystemId;
        return true;
    }
}
