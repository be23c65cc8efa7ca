namespace Quillmoor.Records;

/// <summary>The result of a request about a competition; clients have a text for each number.</summary>
public enum eCompetitionState
{
    DONE = 0,
    WRONG_CODE = 1,

    /// <summary>The competition is over or full, or the player is already in one.</summary>
    CLOSED = 2,

    NO_TICKETS = 3,

    /// <summary>The competition is over, but its last battles aren't.</summary>
    UNDECIDED = 4
}
