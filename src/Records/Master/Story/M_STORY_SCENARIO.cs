namespace Quillmoor.Records;

/// <summary>One page of a story scene.</summary>
public class M_STORY_SCENARIO
{
    public int m_Chapter;
    public int m_Episode;

    /// <summary>The part of the episode's scene; part 0 plays before the battle.</summary>
    public int m_Half;

    public int m_Page;
    public string m_BG = "";
    public string m_BGM = "";

    /// <summary>The text with the scene's markup.</summary>
    public string m_Text_JP = "****";

    public string m_Text_EN = "****";

    public string GetText() => RecordContext.Localized(m_Text_JP, m_Text_EN);
}
