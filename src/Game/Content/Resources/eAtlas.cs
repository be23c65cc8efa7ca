namespace Quillmoor.Game;

/// <summary>The sheets that stay loaded: digits, ranks, classes, frames.</summary>
public enum eAtlas
{
    NUMBER_C = 0,
    NUMBER_L_B = 1,
    NUMBER_L_R = 2,
    NUMBER_G = 3,
    NUMBER_LV = 4,
    NUMBER_LV_ENEMY = 5,
    NUMBER_M = 6,
    ARENA_RANK = 7,
    UNIT_ICON_FEATURE = 8,
    UNIT_ICON_MAGIC = 9,
    UNIT_ICON_WEAPON = 10,
    UNIT_ICON_CLASS = 11,
    UNIT_PLATE_CLASS = 12,
    UNIT_CLASS_00_FRAME = 13,
    UNIT_CLASS_FRAME = 14,
    UNIT_CLASS_PLATE = 15,
    UNIT_ICON_STATUS = 16,
    DECK_ICON_CIRCLE = 17,
    DECK_ICON_DOT = 18,
    DECK_ICON_MASK = 19,
    END = 20,
}
