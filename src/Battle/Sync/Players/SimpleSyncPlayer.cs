namespace Quillmoor.Battle;

/// <summary>One participant of the lockstep, with the state that each client keeps.</summary>
public sealed partial class SimpleSyncPlayer(byte id, string name)
{
    /// <summary>Commands to send with the next input sampled for this player.</summary>
    public readonly List<SyncCommand> m_CommandList = [];

    /// <summary>Players who have reported this one as lost, each with the last tick for which they had received its input.</summary>
    internal readonly Dictionary<byte, int> m_DropReports = [];

    /// <summary>
    /// This client's own report, set when it is sent. It only counts once the room has returned it, as the others then have it, too.
    /// </summary>
    internal int? m_OwnDropReport { get; set; }

    public SimpleSyncPlayerInfo m_PlayerInfo { get; } = new(id, name);

    public byte ID => m_PlayerInfo.Id;

    /// <summary>The inputs of computer players are created at this client.</summary>
    internal eGameMode m_PlayerType { get; set; }

    /// <summary>The tick from which on the computer plays for a player who has left.</summary>
    internal int m_TakeOverTick { get; set; } = int.MaxValue;

    internal bool HasLeft => m_TakeOverTick != int.MaxValue;

    internal bool IsHuman => m_PlayerType == eGameMode.HUMAN && !HasLeft;

    /// <summary>Total time in seconds that the player has held up the battle.</summary>
    internal float m_Waited { get; set; }

    /// <summary>The last tick at which the player held up the battle for several seconds.</summary>
    internal int m_LongWaitTick { get; set; } = int.MinValue / 2;

    /// <summary>Whether the player's client is ready to begin.</summary>
    internal bool m_SentSyncedStart { get; set; }

    /// <summary>Set when the clients have diverged: the player's inputs are then created here and not sent.</summary>
    internal bool m_TimeOutFlag { get; set; }

    /// <summary>The tick at which the last heartbeat arrived.</summary>
    internal int m_CheckSumTick { get; set; }

    /// <summary>The player's checksums by tick, kept until this client has reached the tick.</summary>
    internal Dictionary<int, BattleCheckSum> m_CheckSums { get; } = [];

    internal bool IsComputerAt(int tick) => m_PlayerType == eGameMode.CPU || tick >= m_TakeOverTick;
}
