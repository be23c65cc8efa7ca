using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>
/// One effect that a skill shows, as the battle sees it. Whoever draws it follows these fields; none of them follows the picture.
/// </summary>
public sealed class EffectObjectInfo
{
    public EffectInfo m_Info;

    public Spot m_Pos;

    /// <summary>Variants and switches of the effect's animation, such as the kind of an iron ball.</summary>
    public int m_State;

    public bool m_Small;

    /// <summary>A warning before a floor becomes dangerous.</summary>
    public bool m_Omen;

    /// <summary>How fast its animation runs.</summary>
    public float m_Speed = 1;

    public bool m_IsEnding;
}
