namespace Quillmoor.Records;

/// <summary>A reward before its conversion, such as a unit that the player already had.</summary>
public sealed class M_REWARD_CLONE
{
    public eApplyType m_ApplyType;
    public int m_ApplyID;
    public int m_ApplyNum;

    /// <summary>The unit is new to the player.</summary>
    public bool m_New;

    /// <summary>Number of copies added to the unit.</summary>
    public int m_PlusOverlap;

    /// <summary>Items given instead of the unit.</summary>
    public int m_PlusItem;

    public M_BIND_DATA m_BindData = new();

    /// <summary>Creates a deep copy.</summary>
    public M_REWARD_CLONE Clone() => JsonOverlay.Read<M_REWARD_CLONE>(JsonOverlay.Write(this));
}
