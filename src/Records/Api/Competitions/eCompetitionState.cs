namespace Quillmoor.Records;

/// <summary>What became of a wish about a competition; clients have a text for each number.</summary>
public enum eCompetitionState
{
    DONE = 0,
    WRONG_CODE = 1,

    /// <summary>Over, full, or the player is in one already.</summary>
    CLOSED = 2,

    NO_TICKETS = 3
}
