namespace Quillmoor.Records;

/// <summary>The player's record and the master row of a reward, in the members for its type.</summary>
public sealed class M_BIND_DATA
{
    public T_UNIT_DATA? m_T_UNIT;
    public M_UNIT_PARAM? m_M_UNIT_PARAM;
    public T_ITEM? m_T_ITEM;
    public M_ITEM? m_M_ITEM;
    public T_EMBLEM? m_T_EMBLEM;
    public M_EMBLEM? m_M_EMBLEM;

    /// <summary>Fills the members for a reward. A master row alone stands for a unit that the player hasn't received yet.</summary>
    public void Add(eApplyType type, int id, T_USER_DATA player)
    {
        switch (type)
        {
            case eApplyType.ITEM:
                m_M_ITEM ??= M_ITEM_DICT.Instance.Find(id);
                break;
            case eApplyType.EMBLEM:
                m_M_EMBLEM ??= M_EMBLEM_LIST.Instance.FindID(id);
                break;
            case eApplyType.UNIT when m_M_UNIT_PARAM is null && M_UNIT_PARAM_DICT.Instance.IsID(id):
                m_M_UNIT_PARAM = M_UNIT_PARAM_DICT.Instance.Find(id)!;
                m_T_UNIT ??= player.FindHaveUnitID(id)?.Clone() ?? new T_UNIT_DATA { m_UnitID = id, m_ClassID = m_M_UNIT_PARAM.m_ClassID };
                break;
        }
    }
}
