namespace Quillmoor.Records;

public sealed class M_ITEM_REWARD_DICT() : MasterDict<int, M_ITEM_REWARD>("M_ITEM_REWARD", "m_ItemID")
{
    public static M_ITEM_REWARD_DICT Instance { get; } = new();

    protected override bool Prepare(M_ITEM_REWARD row, out int key)
    {
        row.JsonToArray();
        key = row.m_ItemID;
        return true;
    }
}
