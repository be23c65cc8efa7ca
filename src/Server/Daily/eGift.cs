namespace Quillmoor.Server;

/// <summary>Kinds of bonuses, as numbered by m_RequirementType in the table M_GIFT.</summary>
public enum eGift
{
    /// <summary>A sheet that starts over when it is full.</summary>
    LOGIN = 1,

    CAMPAIGN = 2,
    START_DASH = 3,
    CHEST = 4,

    /// <summary>Sent as a present on a certain day of the player's.</summary>
    LETTER = 5
}
