namespace Quillmoor.Records;

/// <summary>The reward for a place in a rank's ranking.</summary>
public sealed class M_ARENA_RANK_REWARD : ApplyListRow
{
    public int m_RankID;
    public int m_RankPos;
}
