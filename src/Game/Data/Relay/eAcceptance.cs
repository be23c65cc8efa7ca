namespace Quillmoor.Game;

/// <summary>Who may still come into a room: players, nobody, or those who watch.</summary>
public enum eAcceptance
{
    OPEN = 0,
    BATTLE_INIT = 1,
    START = 2,
    CLOSE = 3,
}
