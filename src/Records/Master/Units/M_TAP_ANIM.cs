namespace Quillmoor.Records;

/// <summary>One frame of a unit's tap animation.</summary>
public sealed class M_TAP_ANIM
{
    public int m_SprType;

    /// <summary>Sprites seen from the front and from behind.</summary>
    public int m_SprIndexF;

    public int m_SprIndexB;
    public int m_SprTime;
}
