namespace Quillmoor.Battle;

/// <summary>How often something has happened, and what it has added up to.</summary>
public sealed class ssValue
{
    public float m_Value;
    public long m_Count;

    public float average() => m_Count == 0 ? 0 : m_Value / m_Count;
}
