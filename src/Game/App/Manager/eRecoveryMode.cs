namespace Quillmoor.Game;

/// <summary>What closing an error window leads to.</summary>
public enum eRecoveryMode
{
    NONE = 0,

    /// <summary>Begin over at the boot scene.</summary>
    RESET = 1,
    QUIT = 2,

    /// <summary>Go on at home, which then shows everything as it is now.</summary>
    HOME = 3,
}
