namespace Quillmoor.Records;

/// <summary>A table in the settings answer: its name and its JSON as a text.</summary>
public sealed class M_SETTING_JSON
{
    public string m_Label = "";
    public string m_Json = "";
}
