namespace Quillmoor.Records;

/// <summary>What a place in a rank's ranking earns.</summary>
public sealed class M_ARENA_RANK_REWARD : ApplyListRow
{
    public int m_RankID;
    public int m_RankPos;
}
