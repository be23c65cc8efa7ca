namespace Quillmoor.Records;

public sealed class M_UNIT_PTN_STATUS_LIST() : MasterList<M_UNIT_PTN_STATUS>("M_UNIT_PTN_STATUS")
{
    public static M_UNIT_PTN_STATUS_LIST Instance { get; } = new();

    public M_UNIT_PTN_STATUS? FindID(int pattern) => GetList().Find(row => row.m_Ptn == pattern);
}
