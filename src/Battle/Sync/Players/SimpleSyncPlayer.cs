namespace Quillmoor.Battle;

/// <summary>One participant of the lockstep, as every client keeps it.</summary>
public sealed class SimpleSyncPlayer(byte id, string name)
{
    /// <summary>Commands that travel with the next input sampled for this player.</summary>
    public readonly List<SyncCommand> m_CommandList = [];

    /// <summary>Who has reported that the player is lost.</summary>
    internal readonly HashSet<byte> m_DropReporters = [];

    private readonly Dictionary<int, InputData> m_Controls = [];
    private readonly ResourcePool<InputData> _pool = new(() => new InputData(), input => input.CleanUp());

    public SimpleSyncPlayerInfo m_PlayerInfo { get; } = new(id, name);

    public byte ID => m_PlayerInfo.Id;

    /// <summary>The inputs of the computer's players are made at this client.</summary>
    public eGameMode m_PlayerType { get; set; }

    public bool m_Dropped { get; internal set; }

    /// <summary>The player's client is ready to begin.</summary>
    public bool m_SentSyncedStart { get; internal set; }

    /// <summary>The player's inputs are made at this client and stay here, since the clients have parted.</summary>
    public bool m_TimeOutFlag { get; internal set; }

    /// <summary>The last tick that the player's input has arrived for.</summary>
    public int m_LastTick { get; private set; }

    /// <summary>The tick at which the last sign of life arrived.</summary>
    internal int m_CheckSumTick { get; set; }

    internal bool IsDataReady(int tick) => m_Controls.ContainsKey(tick);

    /// <summary>An empty input of this player, to be given back with <see cref="AddData"/> or <see cref="GiveBack"/>.</summary>
    internal InputData NewData()
    {
        var input = _pool.GetNew();
        input.m_OwnerID = ID;
        return input;
    }

    internal void GiveBack(InputData input) => _pool.GiveBack(input);

    /// <summary>The first input for a tick counts.</summary>
    internal void AddData(int tick, InputData input)
    {
        if (m_Controls.TryAdd(tick, input))
        {
            m_LastTick = tick;
        }
        else
        {
            GiveBack(input);
        }
    }

    /// <summary>Null when there is none.</summary>
    internal InputData GetData(int tick) => m_Controls.GetValueOrDefault(tick);

    /// <summary>The input of a tick that is about to run, for its caller to give back; an empty one when none has arrived.</summary>
    internal InputData TakeData(int tick) => m_Controls.Remove(tick, out var input) ? input : NewData();

    internal void FillPool(int count) => _pool.FillStack(count);
}
