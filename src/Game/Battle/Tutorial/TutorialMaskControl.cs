using System.Numerics;

namespace Quillmoor.Game;

/// <summary>One hole in the veil of a practice battle, and what it follows: a card in the player's hand, or a unit.</summary>
public sealed class TutorialMaskControl
{
    /// <summary>A number of <see cref="TutorialMask2D.m_Shapes"/>.</summary>
    public int Shape { get; init; } = -1;

    /// <summary>Place in the hand; -1 for none.</summary>
    public int m_Deck { get; set; } = -1;

    /// <summary>The side on which the unit is; -1 for none.</summary>
    public int m_Side { get; set; } = -1;

    public int m_UniqNo { get; set; } = -1;

    public int m_ID { get; set; } = -1;

    public float m_Scale { get; set; } = 1;

    /// <summary>From the middle of what it follows.</summary>
    public Vector2 m_Pos { get; set; }

    /// <summary>Where it was last; it stays there when what it follows has gone.</summary>
    public Vector2 Place { get; set; }
}
