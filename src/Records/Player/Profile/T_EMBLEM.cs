namespace Quillmoor.Records;

/// <summary>An owned emblem.</summary>
public sealed class T_EMBLEM
{
    public int m_EmblemID;
}
