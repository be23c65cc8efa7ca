namespace Quillmoor.Battle;

/// <summary>The units whose fall is counted.</summary>
public enum eJobTitle
{
    KING = 0,
    GUARD = 1,
    HEALER = 2,
    BOSS1 = 3,
    BOSS2 = 4,
    BOSS3 = 5,
    BOSS4 = 6,
    BOSS5 = 7
}
