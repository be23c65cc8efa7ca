namespace Quillmoor.Records;

/// <summary>A competition hosted by a player.</summary>
public sealed class T_COMPETITIONS
{
    public int m_CompetitionsID;

    /// <summary>The host.</summary>
    public int m_UserID;

    public string m_StartDatetime = "";
    public string m_EndDatetime = "";
    public int m_MaxPlayerNum;
    public int m_MinimumPlayerNum;
    public int m_TotalReward;
    public int m_TotalRewardID;
    public int m_PowerLimitClass;
    public int m_PowerLimitLevel;
    public int m_PowerLimitSkill;
    public int m_UseTicket;

    /// <summary>Four digits, 0 = none.</summary>
    public int m_Password;

    public string m_CreateDatetime = "";
    public string m_DynamicLink = "";
}
