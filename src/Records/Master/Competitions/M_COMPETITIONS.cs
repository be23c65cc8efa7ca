namespace Quillmoor.Records;

/// <summary>The options for the host of a competition. The lists are texts until <see cref="JsonToArray"/> is called.</summary>
public sealed class M_COMPETITIONS
{
    [Unread] public int m_CompetitionsID;
    public string m_StartTimeList = "";
    public string m_DuringList = "";
    public string m_PlayerNumList = "";
    public string m_PlayerMinimumList = "";
    public string m_TotalList = "";
    public string m_UseTicketNum = "";
    public int[] m_StartTimeArray = [];
    public int[] m_DuringArray = [];
    public int[] m_PlayerNumArray = [];
    public int[] m_PlayerMinimumArray = [];
    public int[] m_TotalArray = [];
    public int[] m_UseTicketNumArray = [];

    public void JsonToArray()
    {
        m_StartTimeArray = JsonHelper.ArryFromJson(m_StartTimeList);
        m_DuringArray = JsonHelper.ArryFromJson(m_DuringList);
        m_PlayerNumArray = JsonHelper.ArryFromJson(m_PlayerNumList);
        m_PlayerMinimumArray = JsonHelper.ArryFromJson(m_PlayerMinimumList);
        m_TotalArray = JsonHelper.ArryFromJson(m_TotalList);
        m_UseTicketNumArray = JsonHelper.ArryFromJson(m_UseTicketNum);
    }
}
