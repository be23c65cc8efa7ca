namespace Quillmoor.Records;

/// <summary>A computer opponent.</summary>
public sealed class T_NPC_DATA
{
    public T_USER_PROFILE m_T_USER_PROFILE = new();
    public T_ARENA_RANK m_T_ARENA_RANK = new();

    /// <summary>King, guard and healer, in this order.</summary>
    public T_UNIT_DATA[] m_KGH = [];

    public T_UNIT_DATA[] m_Deck = [];
    public int m_ArenaPoint;
}
