namespace Quillmoor.Game;

/// <summary>Which battles a list shows, and so where the player is led back to after a replay.</summary>
public enum EReplayType
{
    /// <summary>The player's own ones.</summary>
    eBattleReplay = 0,

    /// <summary>The best ones of a rank.</summary>
    eWorldBattle = 1,
}
