namespace Quillmoor.Records;

public sealed partial class M_MESSAGE_MULTI_DICT
{
    /// <summary>The text from this table only.</summary>
    public string FindText(string label) => Find(label)?.GetText() ?? "unknown:" + label;
}
