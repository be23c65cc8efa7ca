using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>Why a call isn't answered. The number is the answer's status code and chooses the text that the player sees.</summary>
public enum eRefusal
{
    /// <summary>The server's own fault.</summary>
    FAILED = 1_000_000,

    /// <summary>The session is over, mostly because a newer one took its place.</summary>
    OTHER_DEVICE = 101,

    /// <summary>A request that no client of ours sends: damaged, forged or unknown.</summary>
    UNVERIFIED = 102,

    /// <summary>Against the rules of the game as it stands now. The answer holds the player's whole state.</summary>
    NOT_NOW = RESPONSE_STATUS.NotNow,

    /// <summary>Too many new players at once from one address.</summary>
    TOO_MANY = 105
}
