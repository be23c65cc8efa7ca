namespace Quillmoor.Server;

/// <summary>What nobody may do without end.</summary>
public enum eLimited
{
    /// <summary>Asking one player for friendship, again and again.</summary>
    APPLICATION,

    /// <summary>Stamps to one friend, or to all at once.</summary>
    STAMP,

    /// <summary>New players from one address.</summary>
    SIGN_UP,

    /// <summary>Guessing the entry codes of competitions.</summary>
    WRONG_CODE
}
