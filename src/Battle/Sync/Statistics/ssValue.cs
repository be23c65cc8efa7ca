namespace Quillmoor.Battle;

/// <summary>The count and the sum of a value.</summary>
public sealed class ssValue
{
    public float m_Value;
    public long m_Count;

    public float average() => m_Count == 0 ? 0 : m_Value / m_Count;
}
