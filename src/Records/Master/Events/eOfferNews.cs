namespace Quillmoor.Records;

/// <summary>The news for a player on the banner of the competitions or of a limited battle.</summary>
public enum eOfferNews
{
    NONE = 0,

    /// <summary>There are some that the player hasn't seen.</summary>
    TO_SEE = 1,

    /// <summary>It is over, and the player can claim prizes.</summary>
    PRIZES = 2,

    /// <summary>The player takes part in one. Later ones count as news again.</summary>
    TAKES_PART = 3
}
