namespace Quillmoor.Records;

public sealed class M_UNIT_PARAM_DICT() : MasterDict<int, M_UNIT_PARAM>("M_UNIT_PARAM", nameof(M_UNIT_PARAM.m_UnitID), logMisses: true)
{
    public static M_UNIT_PARAM_DICT Instance { get; } = new();

    protected override bool Prepare(M_UNIT_PARAM row, out int key)
    {
        key = row.m_UnitID;
        return true;
    }

    /// <summary>Position of the unit in the table, or -1.</summary>
    public int FindIdToIndex(int unitID) => GetDictionary().IndexOf(unitID);

    public M_UNIT_PARAM? FindIndex(int index) => index >= 0 && index < GetIndexMax() ? GetDictionary().GetAt(index).Value : null;

    public int GetIndexMax() => GetDictionary().Count;

    /// <summary>Number of released units that players can collect.</summary>
    public int GetUnitMax() => GetDictionary().Values.Count(row => row.m_DisposeType != DisposeType.PROGRAM && row.IsOpenDatetime);
}
