namespace Quillmoor.Records;

/// <summary>What the banner of the competitions has to say to a player.</summary>
public enum eCompetitionNews
{
    NONE = 0,

    /// <summary>There are some to look at.</summary>
    TO_SEE = 1,

    /// <summary>The player's own is over; the prizes wait.</summary>
    PRIZES = 2,

    /// <summary>The player takes part in one. Those that come after it are news again.</summary>
    TAKES_PART = 3
}
