namespace Quillmoor.Server;

/// <summary>Kinds of bonuses, as the table M_GIFT writes them in m_RequirementType.</summary>
public enum eGift
{
    /// <summary>A sheet that begins again when it is full.</summary>
    LOGIN = 1,

    CAMPAIGN = 2,
    START_DASH = 3,
    CHEST = 4,

    /// <summary>Comes as a present on one of the player's days.</summary>
    LETTER = 5
}
