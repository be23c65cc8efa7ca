namespace Quillmoor.Records;

/// <summary>Other hosts that the server sends a client to.</summary>
public sealed class CMS_REDIRECT
{
    /// <summary>0 = stay.</summary>
    public int m_ID;

    public string m_Version = "";
    public string m_RedirectAPI = "";
    public string m_RedirectResrouce = "";
    public string m_Enable = "";
}
