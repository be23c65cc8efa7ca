namespace Quillmoor.Game;

/// <summary>The list from which a replay was started, to which the player returns afterwards.</summary>
public enum EReplayType
{
    /// <summary>The player's own battles.</summary>
    eBattleReplay = 0,

    /// <summary>The best battles of a rank.</summary>
    eWorldBattle = 1,
}
