using Quillmoor.Records;

namespace Quillmoor.Battle;

/// <summary>The battle's state of one effect of a skill. The drawing follows these fields and never changes them.</summary>
public sealed class EffectObjectInfo
{
    public EffectInfo m_Info = null!;

    /// <summary>On the field, or relative to the centre of its parent.</summary>
    public Spot m_Pos;

    /// <summary>Variants of the effect's animation, such as the kind of an iron ball.</summary>
    public int m_State;

    public bool m_Small;

    /// <summary>Whether it warns before a floor becomes dangerous.</summary>
    public bool m_Omen;

    /// <summary>Whether a spear that waited for its animation has begun to fall.</summary>
    public bool m_IsStarted;

    /// <summary>Speed of its animation.</summary>
    public float m_Speed;

    /// <summary>Whether it plays its end, even after the skill has gone. Other effects vanish with the skill.</summary>
    public bool m_IsEnding;

    internal void Begin(EffectInfo info, Spot pos)
    {
        (m_Info, m_Pos, m_State, m_Speed) = (info, pos, 0, 1);
        m_Small = m_Omen = m_IsStarted = m_IsEnding = false;
    }
}
