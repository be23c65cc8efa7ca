namespace Quillmoor.Records;

/// <summary>A unit introduced on the title screen while the game downloads.</summary>
public sealed class M_UNIT_BOOT
{
    public int m_UnitID;
    public string m_Name_JP = "***";
    public string m_Name_EN = "***";
    public string m_Text_JP = "***";
    public string m_Text_EN = "***";

    public string GetName() => RecordContext.Localized(m_Name_JP, m_Name_EN);

    public string GetText() => RecordContext.Localized(m_Text_JP, m_Text_EN);
}
