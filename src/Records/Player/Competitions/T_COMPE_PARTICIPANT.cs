namespace Quillmoor.Records;

/// <summary>A participant of a competition.</summary>
public sealed class T_COMPE_PARTICIPANT
{
    public int m_UserID;
    public int m_CompetitionsID;
    public int m_WinPoint;
    public int m_Ranking;
    public int m_Participation;
    public string m_EntryDatetime = "";
    public string m_UpdateDatetime = "";
    public string m_EndDatetime = "";
}
