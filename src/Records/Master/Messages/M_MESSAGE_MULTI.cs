namespace Quillmoor.Records;

/// <summary>A text for players in both languages. Callers that fill in values use it as a format string.</summary>
public sealed class M_MESSAGE_MULTI
{
    public string m_Label = "unknown";
    public string m_Text_JP = "unknown";
    public string m_Text_EN = "unknown";

    public string GetText() => GetText(RecordContext.Language);

    public string GetText(eLanguage language)
    {
        var text = RecordContext.Localized(language, m_Text_JP, m_Text_EN);
        return text != "" ? text : "label:" + m_Label;
    }
}
