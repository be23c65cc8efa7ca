using System.Numerics;

namespace Quillmoor.Game;

/// <summary>A hole in the overlay of a tutorial battle, and the card or unit that it follows.</summary>
public sealed class TutorialMaskControl
{
    /// <summary>An index into <see cref="TutorialMask2D.m_Shapes"/>.</summary>
    public int Shape { get; init; } = -1;

    /// <summary>Index of a card in the hand; -1 for none.</summary>
    public int m_Deck { get; set; } = -1;

    /// <summary>Side of the unit; -1 for none.</summary>
    public int m_Side { get; set; } = -1;

    public int m_UniqNo { get; set; } = -1;

    public int m_ID { get; set; } = -1;

    public float m_Scale { get; set; } = 1;

    /// <summary>Offset from the centre of what it follows.</summary>
    public Vector2 m_Pos { get; set; }

    /// <summary>Its last position, which it keeps when the card or unit has gone.</summary>
    public Vector2 Place { get; set; }
}
