namespace Quillmoor.Records;

public sealed class M_EMBLEM_LIST() : MasterList<M_EMBLEM>("M_EMBLEM")
{
    public static M_EMBLEM_LIST Instance { get; } = new();

    public M_EMBLEM? FindID(int emblemID) => GetList().Find(emblem => emblem.m_EmblemID == emblemID);

    public List<M_EMBLEM> FindList(EMBLEM_TYPE type) => GetList().FindAll(emblem => emblem.m_Type == (int)type);

    public int GetCount(EMBLEM_TYPE type) => FindList(type).Count;

    /// <summary>A player's emblems of that type: those that everybody has once, the others as often as the player owns them.</summary>
    public List<M_EMBLEM> FindUserList(EMBLEM_TYPE type, T_USER_DATA player)
    {
        var owned = player.m_T_EMBLEM.ToLookup(emblem => emblem.m_EmblemID);
        return [.. FindList(type)
            .SelectMany(emblem => Enumerable.Repeat(emblem, emblem.m_InitProFlag == 1 ? 1 : owned[emblem.m_EmblemID].Count()))];
    }
}
