namespace Quillmoor.Records;

/// <summary>One reward as shown to players. All lists of rewards in the game consist of these.</summary>
public sealed class M_REWARD_APPLY
{
    public eApplyType m_ApplyType;
    public int m_ApplyID;
    public int m_ApplyNum;

    /// <summary>The meaning of these two members depends on the list that contains the reward.</summary>
    public int remainStop;

    public float apply_rate;
    public M_BIND_DATA m_BindData = new();

    /// <summary>The reward before its conversion; null when it wasn't converted.</summary>
    public M_REWARD_CLONE? m_Clone;

    private M_REWARD_CLONE? UnitClone => m_Clone is { m_ApplyType: eApplyType.UNIT } ? m_Clone : null;

    private (int ID, M_BIND_DATA Bind)? Unit =>
        m_ApplyType == eApplyType.UNIT ? (m_ApplyID, m_BindData)
        : UnitClone is { } clone ? (clone.m_ApplyID, clone.m_BindData)
        : null;

    /// <summary>The unit after the reward. A new one is as it arrives, because the player's may already have got more copies.</summary>
    public T_UNIT_DATA? GetUnitData() => Unit is not var (id, bind) ? null
        : bind.m_T_UNIT
        ?? (m_ApplyType == eApplyType.UNIT ? null : RecordContext.FindUnit(id))
        ?? new T_UNIT_DATA { m_UnitID = id, m_ClassID = GetUnitParam()?.m_ClassID ?? 1 };

    public M_UNIT_PARAM? GetUnitParam() => Unit is var (id, bind) ? bind.m_M_UNIT_PARAM ?? M_UNIT_PARAM_DICT.Instance.Find(id) : null;

    public M_ITEM? GetItem() => m_BindData.m_M_ITEM ?? (m_ApplyType == eApplyType.ITEM ? M_ITEM_DICT.Instance.Find(m_ApplyID) : null);

    public M_EMBLEM? GetEmblem() =>
        m_BindData.m_M_EMBLEM ?? (m_ApplyType == eApplyType.EMBLEM ? M_EMBLEM_LIST.Instance.FindID(m_ApplyID) : null);

    public bool IsUnit => GetUnitData() != null;

    public int GetTotalNum() => m_Clone is { m_ApplyType: not eApplyType.NONE } ? m_Clone.m_ApplyNum : m_ApplyNum;

    public bool IsUnit_New => m_ApplyType == eApplyType.UNIT || UnitClone is { m_New: true };

    public int GetUnit_Overlap() => UnitClone?.m_PlusOverlap ?? 0;

    /// <summary>The player had enough copies of the unit, so it was converted into something other than copies.</summary>
    public bool IsUnit_Over => UnitClone != null && m_ApplyType != eApplyType.UNIT && m_ApplyID != ITEM_ID.UNIT_DNA;

    public int GetUnit_OverItemNum() => UnitClone?.m_PlusItem ?? 0;

    /// <summary>The name of the reward after its conversion; empty when no table has it.</summary>
    public string GetName() => (IsUnit_Over ? null : GetUnitParam())?.GetName()
        ?? GetEmblem()?.GetName()
        ?? GetItem()?.GetName()
        ?? "";

    /// <summary>Sorts rewards by type (emblems, units, items), then by id.</summary>
    public static int SortExec(M_REWARD_APPLY a, M_REWARD_APPLY b) =>
        a.m_ApplyType != b.m_ApplyType ? b.m_ApplyType - a.m_ApplyType : a.m_ApplyID - b.m_ApplyID;
}
