namespace Quillmoor.Records;

public sealed class M_EMBLEM_LIST() : MasterList<M_EMBLEM>("M_EMBLEM")
{
    public static M_EMBLEM_LIST Instance { get; } = new();

    public M_EMBLEM? FindID(int emblemID) => GetList().Find(emblem => emblem.m_EmblemID == emblemID);

    public List<M_EMBLEM> FindList(EMBLEM_TYPE type) => GetList().FindAll(emblem => emblem.m_Type == (int)type);

    public int GetCount(EMBLEM_TYPE type) => FindList(type).Count;
}
