namespace Quillmoor.Records;

/// <summary>A row of a ranking.</summary>
public sealed class RANK_DATA
{
    public T_ARENA_RANK m_T_ARENA_RANK = new();
    public T_USER_PROFILE m_T_USER_PROFILE = new();
}
