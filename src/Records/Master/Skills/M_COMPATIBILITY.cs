namespace Quillmoor.Records;

/// <summary>The damage factor of an attacker against a defender: features or units, depending on the table.</summary>
public sealed class M_COMPATIBILITY
{
    public int m_FromID;
    public int m_ToID;
    public float m_Value = 1.0f;
}
