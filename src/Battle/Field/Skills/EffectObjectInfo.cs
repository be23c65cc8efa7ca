using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>
/// One effect that a skill shows, as the battle sees it. Whoever draws it follows these fields; none of them follows the picture.
/// </summary>
public sealed class EffectObjectInfo
{
    public EffectInfo m_Info;

    /// <summary>On the field, or from the middle of its parent.</summary>
    public Spot m_Pos;

    /// <summary>Variants and switches of the effect's animation, such as the kind of an iron ball.</summary>
    public int m_State;

    public bool m_Small;

    /// <summary>A warning before a floor becomes dangerous.</summary>
    public bool m_Omen;

    /// <summary>A spear that waits for its animation has begun to fall.</summary>
    public bool m_IsStarted;

    /// <summary>How fast its animation runs.</summary>
    public float m_Speed;

    /// <summary>It plays its end, also when the skill is gone before. Other effects vanish with the skill.</summary>
    public bool m_IsEnding;

    internal void Begin(EffectInfo info, Spot pos)
    {
        (m_Info, m_Pos, m_State, m_Speed) = (info, pos, 0, 1);
        m_Small = m_Omen = m_IsStarted = m_IsEnding = false;
    }
}
