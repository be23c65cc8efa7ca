namespace Quillmoor.Records;

/// <summary>Other hosts to which the server redirects a client.</summary>
public sealed class CMS_REDIRECT
{
    /// <summary>0 = no redirection.</summary>
    public int m_ID;

    public string m_Version = "";
    public string m_RedirectAPI = "";
    public string m_RedirectResrouce = "";
    public string m_Enable = "";
}
