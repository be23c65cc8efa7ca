namespace Quillmoor.Battle;

public enum eBattlePhase
{
    /// <summary>Units stand on the field, but nothing moves.</summary>
    Opening,

    Main,

    /// <summary>The winner is known; those who are dying still fall.</summary>
    ResultDelay,

    /// <summary>The result is on show; nobody acts any more.</summary>
    Over
}
