namespace Quillmoor.Records;

/// <summary>The player's record and the master row of a reward, in the members for its type. Servers may leave them out.</summary>
public sealed class M_BIND_DATA
{
    public T_UNIT_DATA? m_T_UNIT;
    public M_UNIT_PARAM? m_M_UNIT_PARAM;
    public T_ITEM? m_T_ITEM;
    public M_ITEM? m_M_ITEM;
    public T_EMBLEM? m_T_EMBLEM;
    public M_EMBLEM? m_M_EMBLEM;
}
