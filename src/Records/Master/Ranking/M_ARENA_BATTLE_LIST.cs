namespace Quillmoor.Records;

public sealed class M_ARENA_BATTLE_LIST() : MasterList<M_ARENA_BATTLE>("M_ARENA_BATTLE")
{
    public static M_ARENA_BATTLE_LIST Instance { get; } = new();

    public M_ARENA_BATTLE? FindID(int rankID) => GetList().Find(rank => rank.m_RankID == rankID);
}
