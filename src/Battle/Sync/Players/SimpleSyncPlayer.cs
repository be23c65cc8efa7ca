namespace Quillmoor.Battle;

/// <summary>One participant of the lockstep, as every client keeps it.</summary>
public sealed partial class SimpleSyncPlayer(byte id, string name)
{
    /// <summary>Commands that travel with the next input sampled for this player.</summary>
    public readonly List<SyncCommand> m_CommandList = [];

    /// <summary>By whom the player was reported as lost, with the last tick that its input had reached the reporter for.</summary>
    internal readonly Dictionary<byte, int> m_DropReports = [];

    /// <summary>The same from this client, since it was sent. It counts once it has come back, and the others have it, too.</summary>
    internal int? m_OwnDropReport { get; set; }

    public SimpleSyncPlayerInfo m_PlayerInfo { get; } = new(id, name);

    public byte ID => m_PlayerInfo.Id;

    /// <summary>The inputs of the computer's players are made at this client.</summary>
    internal eGameMode m_PlayerType { get; set; }

    /// <summary>From this tick on the computer plays for a player who has left.</summary>
    internal int m_TakeOverTick { get; set; } = int.MaxValue;

    internal bool HasLeft => m_TakeOverTick != int.MaxValue;

    internal bool IsHuman => m_PlayerType == eGameMode.HUMAN && !HasLeft;

    /// <summary>Seconds for which the player has held up the battle, all in all.</summary>
    internal float m_Waited { get; set; }

    /// <summary>The tick at which the player held up the battle for some seconds.</summary>
    internal int m_LongWaitTick { get; set; } = int.MinValue / 2;

    /// <summary>The player's client is ready to begin.</summary>
    internal bool m_SentSyncedStart { get; set; }

    /// <summary>The player's inputs are made at this client and stay here, since the clients have parted.</summary>
    internal bool m_TimeOutFlag { get; set; }

    /// <summary>The tick at which the last sign of life arrived.</summary>
    internal int m_CheckSumTick { get; set; }

    /// <summary>What the player's client sees, by tick; kept until this client has come there.</summary>
    internal Dictionary<int, BattleCheckSum> m_CheckSums { get; } = [];

    internal bool IsComputerAt(int tick) => m_PlayerType == eGameMode.CPU || tick >= m_TakeOverTick;
}
