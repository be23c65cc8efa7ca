namespace Quillmoor.Battle;

public enum eSyncCommand
{
    UNIT_ADD = 0,
    UNIT_DEL = 1,
    UNIT_SET_TARGET_POS = 2,
    UNIT_TAP = 3,
    UNIT_ADD_I = 4,
    UNIT_FORCEDAMAGE = 5,
    UNIT_FORCEHEAL = 6,
    UNIT_FORCESIGAHEAL = 7,
    UNIT_SET_POSITION = 8,

    /// <summary>An <see cref="eDebugCommand"/>.</summary>
    DEBUG = 9
}
