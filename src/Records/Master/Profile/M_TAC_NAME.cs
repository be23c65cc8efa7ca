namespace Quillmoor.Records;

/// <summary>A title for players.</summary>
public sealed class M_TAC_NAME
{
    public int m_TacNameID;
    public string m_Name_JP = "****";
    public string m_Name_EN = "****";
    public int m_Type;
    public int m_Value;
    [Unread] public int m_Priority;

    public string GetName() => RecordContext.Localized(m_Name_JP, m_Name_EN);
}
