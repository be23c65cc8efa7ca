namespace Quillmoor.Game;

/// <summary>The built-in interface sounds, each named like its recipe in content/sounds. SE_NUM, the last, means none.</summary>
public enum eResSE
{
    SE_CLICK = 0,
    SE_CANCEL = 1,
    SE_OK = 2,
    SE_SELECT_MENU = 3,
    SE_SELECT_SIMPLE = 4,
    SE_DRAG = 5,
    SE_DROP = 6,
    SE_SWAP = 7,
    SE_COIN = 8,
    SE_PAPER = 9,
    SE_WIN_OPEN = 10,
    SE_WIN_CLOSE = 11,
    SE_ITEM_SELECT_1 = 12,
    SE_ITEM_SELECT_2 = 13,
    SE_BATTLE_START = 14,
    SE_CHARA_SELECT = 15,
    SE_BAR = 16,
    SE_TUTORIAL_WINDOW = 17,
    SE_SOLDOUT = 18,
    SE_NUM = 19,
}
