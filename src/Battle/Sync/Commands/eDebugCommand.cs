namespace Quillmoor.Battle;

/// <summary>What developers order in a battle.</summary>
public enum eDebugCommand
{
    /// <summary>Leaves the battle at once, and says nothing to the others.</summary>
    FORCE_END = 0,

    WIN = 1,
    LOSE = 2,
    HURT = 3,
    ADD_TIME = 4
}
