namespace Quillmoor.Records;

/// <summary>The records that a reward refers to: the player's and the master's, for whichever kind it is.</summary>
public sealed class M_BIND_DATA
{
    public T_UNIT_DATA? m_T_UNIT;
    public M_UNIT_PARAM? m_M_UNIT_PARAM;
    public T_ITEM? m_T_ITEM;
    public M_ITEM? m_M_ITEM;
    public T_EMBLEM? m_T_EMBLEM;
    public M_EMBLEM? m_M_EMBLEM;
}
