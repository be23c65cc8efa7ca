namespace Quillmoor.Records;

/// <summary>A reward as it was before it turned into something else, such as a unit that the player already had.</summary>
public sealed class M_REWARD_CLONE
{
    public eApplyType m_ApplyType;
    public int m_ApplyID;
    public int m_ApplyNum;

    /// <summary>The unit is new to the player.</summary>
    public bool m_New;

    /// <summary>Copies of the unit that were added.</summary>
    public int m_PlusOverlap;

    /// <summary>Items given in the place of the unit.</summary>
    public int m_PlusItem;

    public M_BIND_DATA m_BindData = new();

    /// <summary>A copy that shares nothing with this record.</summary>
    public M_REWARD_CLONE Clone() => JsonOverlay.Read<M_REWARD_CLONE>(JsonOverlay.Write(this));
}
