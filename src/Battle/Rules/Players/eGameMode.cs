namespace Quillmoor.Battle;

/// <summary>Who plays.</summary>
public enum eGameMode
{
    HUMAN = 0,
    CPU = 1
}
