namespace Quillmoor.Battle;

/// <summary>Animations of a unit's colours.</summary>
public enum ColorAnim
{
    NONE = 0,
    DAMAGE = 1,
    DAMAGE_KING = 2,
    TARGET_ON = 3,
    TARGET_OFF = 4,
    HEAL_TARGET_ON = 5,
    HEAL_TARGET_OFF = 6,
    GUARD_TARGET_ON = 7,
    GUARD_TARGET_OFF = 8,
    STONE_ON = 9,
    STONE_OFF = 10,
    SLOW_ON = 11,
    SLOW_OFF = 12,
    TAP_ON = 13,
    TAP_OFF = 14,
    TAP_EXECUTE_ON = 15,
    TAP_EXECUTE_OFF = 16,
    TAP_KING_EXECUTE_ON = 17,
    TAP_KING_EXECUTE_OFF = 18,
    TAP_START = 19,
    DEAD = 20,
    MOVE_WAIT_ON = 21,
    MOVE_WAIT_OFF = 22,
    DYING_KING1 = 23,
    DYING_KING2 = 24,
    DYING_GUARD1 = 25,
    DYING_GUARD2 = 26,
    DAMAGEUP = 27,
    GHOST_ON = 28,
    GHOST_OFF = 29
}
