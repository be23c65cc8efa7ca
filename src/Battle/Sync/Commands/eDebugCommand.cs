namespace Quillmoor.Battle;

/// <summary>Debug commands in a battle.</summary>
public enum eDebugCommand
{
    /// <summary>Ends the battle at once, without telling the other clients.</summary>
    FORCE_END = 0,

    WIN = 1,
    LOSE = 2,
    HURT = 3,
    ADD_TIME = 4
}
