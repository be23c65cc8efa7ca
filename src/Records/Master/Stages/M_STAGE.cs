namespace Quillmoor.Records;

/// <summary>A battlefield.</summary>
public sealed class M_STAGE
{
    public int m_StageID;

    /// <summary>Name of the pictures. Several battlefields may share them.</summary>
    public string m_DataID = "stage_000";

    public string m_Name_JP = "****";
    public string m_Name_EN = "****";

    /// <summary>The battlefield's id in the document with the layouts.</summary>
    public string GetLayoutID() => m_DataID.Split('_')[^1];

    public string GetName() => RecordContext.Localized(m_Name_JP, m_Name_EN);
}
