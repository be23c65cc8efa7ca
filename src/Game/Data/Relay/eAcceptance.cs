namespace Quillmoor.Game;

/// <summary>Who may still enter a room: players, nobody, or spectators.</summary>
public enum eAcceptance
{
    OPEN = 0,
    BATTLE_INIT = 1,
    START = 2,
    CLOSE = 3,
}
