using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>Why a call is refused. The number is the answer's status code and selects the text shown to the player.</summary>
public enum eRefusal
{
    /// <summary>An error of the server.</summary>
    FAILED = 1_000_000,

    /// <summary>The session has ended, mostly because a newer one replaced it.</summary>
    OTHER_DEVICE = 101,

    /// <summary>A request that our clients never send: damaged, forged or unknown.</summary>
    UNVERIFIED = 102,

    /// <summary>Against the rules in the game's current state. The answer contains the player's whole state.</summary>
    NOT_NOW = RESPONSE_STATUS.NotNow,

    /// <summary>Too many new players at once from one address.</summary>
    TOO_MANY = 105,

    /// <summary>Nothing can be stored any more.</summary>
    FULL_DISK = 106,

    /// <summary>More than anybody can play.</summary>
    TOO_OFTEN = 107,

    /// <summary>Whoever runs the server has deleted the account.</summary>
    NO_ACCOUNT = 108
}
