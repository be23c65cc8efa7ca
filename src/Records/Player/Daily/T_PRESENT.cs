namespace Quillmoor.Records;

/// <summary>A present in the present box. Its contents are parallel arrays.</summary>
public sealed class T_PRESENT : ApplyListRow
{
    public int m_PresentID;
    public int m_PresentStatus;
    public int m_ReferenceId;
    public int m_ReasonVariation;
    public string m_StartDatetime = "";
    public string m_EndDatetime = "";
    public string m_UpdateDatetime = "";
}
