namespace Quillmoor.Game;

public enum eVolGroup
{
    VOL_MASTER = 0,
    VOL_BGM = 1,
    VOL_JINGLE = 2,
    VOL_SE = 3,
    VOL_NUM = 4,
}
