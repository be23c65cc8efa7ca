namespace Quillmoor.Records;

/// <summary>The player's progress in an event battle.</summary>
public sealed class T_EVENT_BATTLE
{
    public int m_EventID;
    public int m_UserID;
    public int m_WinPoint;
    public int m_GetGift;
    public string m_Updatetime = "";
}
