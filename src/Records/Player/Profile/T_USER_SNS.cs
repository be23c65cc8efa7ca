namespace Quillmoor.Records;

/// <summary>Linked accounts of other services.</summary>
public sealed class T_USER_SNS
{
    public int m_UserID;
    public string m_URL_Twitter = "";

    public eReleaseSetting m_ReleaseSetting_Twitter;

    public string m_URL_Youtube = "";
    public eReleaseSetting m_ReleaseSetting_Youtube;

    /// <summary>Keep the credentials in memory: never show, log or store them, and never send them to other players.</summary>
    public string m_AccessToken_Twitter = "";

    public string m_AccessTokenSecret_Twitter = "";

    /// <summary>0 = not linked.</summary>
    public long m_TwitterID;
}
