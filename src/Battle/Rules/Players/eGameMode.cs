namespace Quillmoor.Battle;

/// <summary>Whether a human or the computer plays.</summary>
public enum eGameMode
{
    HUMAN = 0,
    CPU = 1
}
