namespace Quillmoor.Game;

/// <summary>What happens when an error window is closed.</summary>
public enum eRecoveryMode
{
    NONE = 0,

    /// <summary>Restarts at the boot scene.</summary>
    RESET = 1,
    QUIT = 2,

    /// <summary>Returns to the home, which then shows the current state.</summary>
    HOME = 3,
}
