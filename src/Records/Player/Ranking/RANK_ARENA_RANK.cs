namespace Quillmoor.Records;

/// <summary>The number of players in an arena rank.</summary>
public sealed class RANK_ARENA_RANK
{
    public int m_RankID;
    public int m_TotalMember;
    public int m_PreTotalMember;
    public string m_UpdateDatetime = "";
}
