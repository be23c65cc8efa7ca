namespace Quillmoor.Records;

/// <summary>What a pack holds.</summary>
public sealed class M_ITEM_REWARD : ApplyListRow
{
    public int m_ItemID;
}
