using System.Text;

namespace Quillmoor.Battle;

/// <summary>The player's inputs by tick, and the memory that they are made of.</summary>
public sealed partial class SimpleSyncPlayer
{
    /// <summary>Others' commands come as new ones, so there is no end of them.</summary>
    private const int MostSpareCommands = 256;

    /// <summary>Bytes of commands in a whole battle, many times what fights bring. Whoever sends more has no commands left.</summary>
    private const int HeaviestBattle = 32 * 1024 * 1024;

    private readonly Dictionary<int, InputData> _controls = [];
    private readonly ResourcePool<InputData> _inputs = new(() => new InputData { m_OwnerID = id });
    private readonly ResourcePool<SyncCommand> _commands = new(() => new SyncCommand(), MostSpareCommands);
    private int _weight;

    /// <summary>The last tick that the player's input has arrived for.</summary>
    internal int m_LastTick { get; private set; } = -1;

    /// <summary>Null when the bytes are damaged or a tick is missing.</summary>
    internal static SimpleSyncPlayer Deserialize(ref MessageReader message)
    {
        var player = new SimpleSyncPlayer(message.Byte(), Encoding.ASCII.GetString(message.Bytes(message.Int())))
        {
            m_TakeOverTick = message.Int()
        };
        var count = message.Int();
        for (var i = 0; i < count; i++)
        {
            var tick = message.Int();
            var input = player.NewData();
            if (!input.TryDeserialize(ref message))
            {
                return null;
            }

            player.AddData(tick, input);
        }

        return message.IsDamaged || player._controls.Count != count || !player.HasAllUntil(count) ? null : player;
    }

    /// <summary>What the player has done until now. Inputs that are recorded don't change any more.</summary>
    internal SimpleSyncPlayer Copy()
    {
        var copy = new SimpleSyncPlayer(ID, m_PlayerInfo.Name) { m_TakeOverTick = m_TakeOverTick };
        foreach (var (tick, input) in _controls)
        {
            copy._controls.Add(tick, input);
        }

        return copy;
    }

    /// <summary>Number, name, when the computer took over, count, and every tick with its input.</summary>
    internal void Serialize(MessageWriter message)
    {
        message.Byte(ID);
        message.Bytes(Encoding.ASCII.GetBytes(m_PlayerInfo.Name));
        message.Int(m_TakeOverTick);
        message.Int(_controls.Count);
        foreach (var (tick, input) in _controls)
        {
            message.Int(tick);
            input.Serialize(message);
        }
    }

    /// <param name="flg">See <see cref="SyncCommand.m_Flg"/>.</param>
    internal void AddCommand(eSyncCommand code, bool flg, ReadOnlySpan<SyncValue> values)
    {
        var command = _commands.GetNew();
        command.m_Command = code;
        command.m_Flg = flg;
        if (command.m_Data.Length != values.Length)
        {
            command.m_Data = new SyncValue[values.Length];
        }

        values.CopyTo(command.m_Data);
        m_CommandList.Add(command);
    }

    internal bool IsDataReady(int tick) => _controls.ContainsKey(tick);

    private bool HasAllUntil(int end)
    {
        for (var tick = 0; tick < end; tick++)
        {
            if (!IsDataReady(tick))
            {
                return false;
            }
        }

        return true;
    }

    /// <summary>Null when there is none.</summary>
    internal InputData GetData(int tick) => _controls.GetValueOrDefault(tick);

    /// <summary>The commands that wait, as many as an input may hold; the rest follows with the next one.</summary>
    internal InputData TakeInput()
    {
        var input = NewData();
        var count = Math.Min(m_CommandList.Count, InputData.MostCommands);
        for (var i = 0; i < count; i++)
        {
            input.m_Commands.Add(m_CommandList[i]);
        }

        m_CommandList.RemoveRange(0, count);
        return input;
    }

    /// <summary>An empty input of this player. It goes to <see cref="AddData"/> or <see cref="GiveBack"/>.</summary>
    internal InputData NewData() => _inputs.GetNew();

    /// <summary>The first input for a tick counts.</summary>
    internal void AddData(int tick, InputData input)
    {
        if (_controls.TryAdd(tick, input))
        {
            _weight += input.GetWeight();
            if (_weight > HeaviestBattle)
            {
                input.CleanUp();
            }

            m_LastTick = Math.Max(m_LastTick, tick);
        }
        else
        {
            GiveBack(input);
        }
    }

    /// <summary>Ticks between a player and the computer in its place: nothing is done in them, whatever has arrived.</summary>
    internal void FillGap(int from, int to)
    {
        for (var tick = from; tick < to || tick <= m_LastTick; tick++)
        {
            RemoveData(tick);
            if (tick < to)
            {
                AddData(tick, NewData());
            }
        }
    }

    internal void RemoveData(int tick)
    {
        if (_controls.Remove(tick, out var input))
        {
            GiveBack(input);
        }
    }

    internal void GiveBack(InputData input)
    {
        foreach (var command in input.m_Commands)
        {
            _commands.GiveBack(command);
        }

        input.CleanUp();
        _inputs.GiveBack(input);
    }
}
