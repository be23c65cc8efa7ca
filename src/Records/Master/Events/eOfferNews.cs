namespace Quillmoor.Records;

/// <summary>What the banner of the competitions, or of a limited battle, has to say to a player.</summary>
public enum eOfferNews
{
    NONE = 0,

    /// <summary>There are some to look at.</summary>
    TO_SEE = 1,

    /// <summary>It is over, and what the player has won there waits.</summary>
    PRIZES = 2,

    /// <summary>The player takes part in one. Those that come after it are news again.</summary>
    TAKES_PART = 3
}
