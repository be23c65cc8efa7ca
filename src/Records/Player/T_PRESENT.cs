namespace Quillmoor.Records;

/// <summary>A present in the present box. Its contents are arrays read position by position.</summary>
public sealed class T_PRESENT
{
    public int m_PresentID;
    public int m_PresentStatus;
    public int m_ReferenceId;
    public int m_ReasonVariation;
    public string m_StartDatetime = "";
    public string m_EndDatetime = "";
    public string m_UpdateDatetime = "";
    public string m_ApplyTypeJson = "";
    public string m_ApplyIDJson = "";
    public string m_ApplyNumJson = "";
    public eApplyType[] m_ApplyTypeArray = [];
    public int[] m_ApplyIDArray = [];
    public int[] m_ApplyNumArray = [];

    public void JsonToArray()
    {
        m_ApplyTypeArray = JsonHelper.ArryFromJson<eApplyType>(m_ApplyTypeJson);
        m_ApplyIDArray = JsonHelper.ArryFromJson(m_ApplyIDJson);
        m_ApplyNumArray = JsonHelper.ArryFromJson(m_ApplyNumJson);
    }
}
