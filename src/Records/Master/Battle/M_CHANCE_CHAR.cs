namespace Quillmoor.Records;

/// <summary>The position of a unit's picture in the announcement of a chance battle.</summary>
public sealed class M_CHANCE_CHAR
{
    public int m_UnitID;
    public float m_PosX;
    public float m_PosY;
    public float m_Scl = 1.0f;
}
