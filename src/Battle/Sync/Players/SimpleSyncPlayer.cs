namespace Quillmoor.Battle;

/// <summary>One participant of the lockstep, as every client keeps it.</summary>
public sealed class SimpleSyncPlayer(byte id, string name)
{
    /// <summary>Others' commands come as new ones, so there is no end of them.</summary>
    private const int MostSpareCommands = 256;

    /// <summary>Commands that travel with the next input sampled for this player.</summary>
    public readonly List<SyncCommand> m_CommandList = [];

    /// <summary>Who has reported that the player is lost.</summary>
    internal readonly HashSet<byte> m_DropReporters = [];

    private readonly Dictionary<int, InputData> m_Controls = [];
    private readonly Stack<InputData> _spareInputs = [];
    private readonly Stack<SyncCommand> _spareCommands = [];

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

    /// <param name="flg">See <see cref="SyncCommand.m_Flg"/>.</param>
    internal void AddCommand(eSyncCommand code, bool flg, ReadOnlySpan<SyncValue> values)
    {
        var command = _spareCommands.TryPop(out var spare) ? spare : new SyncCommand();
        command.m_Command = code;
        command.m_Flg = flg;
        if (command.m_Data.Length != values.Length)
        {
            command.m_Data = new SyncValue[values.Length];
        }

        values.CopyTo(command.m_Data);
        m_CommandList.Add(command);
    }

    internal bool IsDataReady(int tick) => m_Controls.ContainsKey(tick);

    /// <summary>An empty input of this player. It goes to <see cref="AddData"/> or <see cref="GiveBack"/>.</summary>
    internal InputData NewData() => _spareInputs.TryPop(out var spare) ? spare : new InputData { m_OwnerID = ID };

    internal void GiveBack(InputData input)
    {
        foreach (var command in input.m_Commands)
        {
            if (_spareCommands.Count < MostSpareCommands)
            {
                _spareCommands.Push(command);
            }
        }

        input.m_Commands.Clear();
        _spareInputs.Push(input);
    }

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
}
