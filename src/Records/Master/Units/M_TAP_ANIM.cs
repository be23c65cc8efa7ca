namespace Quillmoor.Records;

/// <summary>One frame of a unit's tap animation.</summary>
public sealed class M_TAP_ANIM
{
    public int m_SprType;

    /// <summary>Sprite indexes for the front and the back view.</summary>
    public int m_SprIndexF;

    public int m_SprIndexB;
    public int m_SprTime;
}
