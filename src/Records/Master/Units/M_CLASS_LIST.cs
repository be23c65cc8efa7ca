namespace Quillmoor.Records;

public sealed class M_CLASS_LIST() : MasterList<M_CLASS>("M_CLASS")
{
    public static M_CLASS_LIST Instance { get; } = new();

    public M_CLASS? FindID(int classID) => GetList().Find(row => row.m_ClassID == classID);
}
