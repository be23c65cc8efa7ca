namespace Quillmoor.Records;

/// <summary>An owned item.</summary>
public sealed class T_ITEM
{
    public int m_ItemID;
    public int m_Num;

    /// <summary>For a pack of days the moment from which its days count.</summary>
    public string m_ExpireDatetime = "";
}
