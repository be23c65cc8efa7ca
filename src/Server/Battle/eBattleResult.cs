namespace Quillmoor.Server;

/// <summary>The numbers that clients report as the end of a battle.</summary>
public enum eBattleResult
{
    DRAW = 0,
    WIN = 1,
    LOSE = 2
}
