namespace Quillmoor.Records;

public sealed class M_ITEM_DICT() : MasterDict<int, M_ITEM>("M_ITEM", "m_ItemID")
{
    public static M_ITEM_DICT Instance { get; } = new();

    protected override bool Prepare(M_ITEM row, out int key)
    {
        key = row.m_ItemID;
        return true;
    }
}
