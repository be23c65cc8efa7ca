namespace Quillmoor.Game;

/// <summary>An opposing unit's matchup against the player's selected card.</summary>
public enum eAdvantage
{
    NONE = 0,

    /// <summary>The unit beats the card.</summary>
    ADVANT_1 = 1,
    ADVANT_2 = 2,

    /// <summary>The card beats the unit.</summary>
    DISADVANT_1 = 4,
    DISADVANT_2 = 5,

    /// <summary>The card can't reach the unit.</summary>
    UNABLE = 7,
}
