namespace Quillmoor.Game;

public enum eCompetitionPhase
{
    WAITING = 0,
    RUNNING = 1,
    OVER = 2,
}
