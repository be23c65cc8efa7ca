namespace Quillmoor.Records;

/// <summary>The contents of a pack.</summary>
public sealed class M_ITEM_REWARD : ApplyListRow
{
    public int m_ItemID;
}
