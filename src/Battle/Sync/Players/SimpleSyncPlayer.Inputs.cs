using System.Text;

namespace Quillmoor.Battle;

/// <summary>The player's inputs by tick, and the memory that they are made of.</summary>
public sealed partial class SimpleSyncPlayer
{
    /// <summary>Others' commands come as new ones, so there is no end of them.</summary>
    private const int MostSpareCommands = 256;

    private readonly Dictionary<int, InputData> m_Controls = [];
    private readonly Stack<InputData> _spareInputs = [];
    private readonly Stack<SyncCommand> _spareCommands = [];

    /// <summary>The last tick that the player's input has arrived for.</summary>
    internal int m_LastTick { get; private set; }

    /// <summary>Null when the bytes are damaged.</summary>
    internal static SimpleSyncPlayer Deserialize(ref MessageReader message)
    {
        var player = new SimpleSyncPlayer(message.Byte(), Encoding.ASCII.GetString(message.Bytes(message.Int())));
        for (var count = message.Int(); count > 0; count--)
        {
            var tick = message.Int();
            var input = player.NewData();
            if (!input.TryDeserialize(ref message))
            {
                return null;
            }

            player.AddData(tick, input);
        }

        return message.IsDamaged ? null : player;
    }

    /// <summary>Number, name, count, and every tick with its input.</summary>
    internal void Serialize(MessageWriter message)
    {
        message.Byte(ID);
        message.Bytes(Encoding.ASCII.GetBytes(m_PlayerInfo.Name));
        message.Int(m_Controls.Count);
        foreach (var (tick, input) in m_Controls)
        {
            message.Int(tick);
            input.Serialize(message);
        }
    }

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

    /// <summary>Null when there is none.</summary>
    internal InputData GetData(int tick) => m_Controls.GetValueOrDefault(tick);

    /// <summary>An empty input of this player. It goes to <see cref="AddData"/> or <see cref="GiveBack"/>.</summary>
    internal InputData NewData() => _spareInputs.TryPop(out var spare) ? spare : new InputData { m_OwnerID = ID };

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

    internal void RemoveData(int tick)
    {
        if (m_Controls.Remove(tick, out var input))
        {
            GiveBack(input);
        }
    }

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
}
