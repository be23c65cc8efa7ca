namespace Quillmoor.Records;

/// <summary>A class that units can reach.</summary>
public sealed class M_CLASS
{
    public int m_ClassID;
    public string m_Name_JP = "****";
    public string m_Name_EN = "****";

    public string GetName() => RecordContext.Localized(m_Name_JP, m_Name_EN);
}
