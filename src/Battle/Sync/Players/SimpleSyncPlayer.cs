namespace Quillmoor.Battle;

/// <summary>One participant of the lockstep, as every client keeps it.</summary>
public sealed partial class SimpleSyncPlayer(byte id, string name)
{
    /// <summary>Commands that travel with the next input sampled for this player.</summary>
    public readonly List<SyncCommand> m_CommandList = [];

    /// <summary>Who has reported that the player is lost, and the last tick that its input had reached the reporter for.</summary>
    internal readonly Dictionary<byte, int> m_DropReports = [];

    public SimpleSyncPlayerInfo m_PlayerInfo { get; } = new(id, name);

    public byte ID => m_PlayerInfo.Id;

    /// <summary>The inputs of the computer's players are made at this client.</summary>
    internal eGameMode m_PlayerType { get; set; }

    /// <summary>All others have reported that the player is lost.</summary>
    internal bool m_Dropped { get; set; }

    /// <summary>From this tick on the computer plays for the lost player.</summary>
    internal int m_TakeOverTick { get; set; } = int.MaxValue;

    /// <summary>The player's client is ready to begin.</summary>
    internal bool m_SentSyncedStart { get; set; }

    /// <summary>The player's inputs are made at this client and stay here, since the clients have parted.</summary>
    internal bool m_TimeOutFlag { get; set; }

    /// <summary>The tick at which the last sign of life arrived.</summary>
    internal int m_CheckSumTick { get; set; }

    internal bool IsComputerAt(int tick) => m_PlayerType == eGameMode.CPU || tick >= m_TakeOverTick;
}
