namespace Quillmoor.Server;

/// <summary>Actions with a limit.</summary>
public enum eLimited
{
    /// <summary>Repeated friend requests to one player.</summary>
    APPLICATION,

    /// <summary>Stamps to one friend, or to all at once.</summary>
    STAMP,

    /// <summary>New players from one address.</summary>
    SIGN_UP,

    /// <summary>Guessing the entry codes of competitions.</summary>
    WRONG_CODE,

    /// <summary>Battles that a player begins.</summary>
    BATTLE,

    /// <summary>Computer players in these battles.</summary>
    COMPUTER_IN_BATTLE,

    /// <summary>Calls of a player that store something.</summary>
    CHANGE
}
