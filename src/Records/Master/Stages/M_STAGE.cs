namespace Quillmoor.Records;

/// <summary>A battlefield.</summary>
public sealed class M_STAGE
{
    public int m_StageID;

    /// <summary>Name of the layout; the part after the last "_" is the id of the background.</summary>
    public string m_DataID = "stage_000";

    public string m_Name_JP = "****";
    public string m_Name_EN = "****";

    public string GetName() => RecordContext.Localized(m_Name_JP, m_Name_EN);
}
