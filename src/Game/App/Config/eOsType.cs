namespace Quillmoor.Game;

public enum eOsType
{
    NONE = 0,
    AND = 1,
    iOS = 2,
    WIN = 3,
    MAC = 4,
    ETC = 5,
}
