namespace Quillmoor.Battle;

public enum eBattlePhase
{
    /// <summary>Units stand on the field, but nothing moves.</summary>
    Opening,

    Main,

    /// <summary>The winner is known; dying units still fall.</summary>
    ResultDelay,

    /// <summary>The result is shown; nothing acts any more.</summary>
    Over
}
