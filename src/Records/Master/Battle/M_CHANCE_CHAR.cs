namespace Quillmoor.Records;

/// <summary>Where a unit's picture stands in the notice of a chance battle.</summary>
public sealed class M_CHANCE_CHAR
{
    public int m_UnitID;
    public float m_PosX;
    public float m_PosY;
    public float m_Scl = 1.0f;
}
