using MessagePack;

namespace Quillmoor.Records;

/// <summary>A chance battle: additional rewards that some battles bring.</summary>
[MessagePackObject(true)]
public sealed class M_CHANCE_SYSTEM
{
    public enum eType
    {
        NONE = 0,
        BONUS_VS = 1,
        BONUS_TEAM = 2,
        DEVELOP_VS = 101,
        SPREAD_TEAM = 202,
        SPREAD_DUPLI_TEAM = 212,
        DUPLI_VS = 301
    }

    public int m_ChanceID;
    public eType m_ChanceType;
    public int m_ChancePer;
    public int m_ChanceValue;
    public string m_ChanceData = "";
    public string m_BgmName = "";
    public string m_JingleWin = "";

    /// <summary>Rewards of a win and of a loss, as texts until <see cref="JsonToArray"/> is called.</summary>
    public string m_WinTypeJson = "";

    public string m_WinIDJson = "";
    public string m_WinNumJson = "";
    public string m_LoseTypeJson = "";
    public string m_LoseIDJson = "";
    public string m_LoseNumJson = "";
    public eApplyType[] m_WinTypeArray = [];
    public int[] m_WinIDArray = [];
    public int[] m_WinNumArray = [];
    public eApplyType[] m_LoseTypeArray = [];
    public int[] m_LoseIDArray = [];
    public int[] m_LoseNumArray = [];

    [IgnoreMember] public bool IsTeam => (int)m_ChanceType % 10 == 2;

    public void JsonToArray()
    {
        m_WinTypeArray = JsonHelper.ArryFromJson<eApplyType>(m_WinTypeJson);
        m_WinIDArray = JsonHelper.ArryFromJson(m_WinIDJson);
        m_WinNumArray = JsonHelper.ArryFromJson(m_WinNumJson);
        m_LoseTypeArray = JsonHelper.ArryFromJson<eApplyType>(m_LoseTypeJson);
        m_LoseIDArray = JsonHelper.ArryFromJson(m_LoseIDJson);
        m_LoseNumArray = JsonHelper.ArryFromJson(m_LoseNumJson);
    }
}
