namespace Quillmoor.Records;

/// <summary>Login counters.</summary>
public sealed class T_USER_LOGIN
{
    public string m_LastLoginDatetime = "";
    public int m_LoginNum;
    public int m_LoginDayNum;
    public int m_LoginDayRunning;
    public int m_LoginDayInterval;
}
