namespace Quillmoor.Records;

/// <summary>The replay of a ranked battle.</summary>
public sealed class T_WORLD_BATTLE_LOG
{
    public int m_RankID;
    public long m_LogID;
    public int m_ViewCount;
    public string m_UpdateDatetime = "";
}
