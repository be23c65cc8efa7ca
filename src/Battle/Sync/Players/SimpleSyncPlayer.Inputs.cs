using System.Text;

namespace Quillmoor.Battle;

/// <summary>The player's inputs by tick, and the pools they come from.</summary>
public sealed partial class SimpleSyncPlayer
{
    /// <summary>Commands of other players are always new objects, so the pool would grow without a limit.</summary>
    private const int MostSpareCommands = 256;

    /// <summary>Bytes of commands in a whole battle, many times what real battles need. Further commands are dropped.</summary>
    private const int HeaviestBattle = 32 * 1024 * 1024;

    private readonly Dictionary<int, InputData> _controls = [];
    private readonly ResourcePool<InputData> _inputs = new(() => new InputData { m_OwnerID = id });
    private readonly ResourcePool<SyncCommand> _commands = new(() => new SyncCommand(), MostSpareCommands);
    private int _weight;

    /// <summary>The last tick with an input of the player.</summary>
    internal int m_LastTick { get; private set; } = -1;

    /// <summary>Null if the bytes are damaged or a tick is missing.</summary>
    internal static SimpleSyncPlayer? Deserialize(ref MessageReader message)
    {
        var player = new SimpleSyncPlayer(message.Byte(), Encoding.ASCII.GetString(message.Bytes(message.Int())));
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

    /// <summary>
    /// A copy of the player's inputs so far. Recorded inputs no longer change. There is a gap behind the last input of a player who has left the
    /// decided battle: what follows there changes nothing any more.
    /// </summary>
    internal SimpleSyncPlayer Copy()
    {
        var copy = new SimpleSyncPlayer(ID, m_PlayerInfo.Name) { m_TakeOverTick = m_TakeOverTick };
        for (var tick = 0; _controls.TryGetValue(tick, out var input); tick++)
        {
            copy._controls.Add(tick, input);
        }

        return copy;
    }

    /// <summary>Writes the number, the name, the count, and each tick with its input.</summary>
    internal void Serialize(MessageWriter message)
    {
        message.Byte(ID);
        message.Bytes(Encoding.ASCII.GetBytes(m_PlayerInfo.Name));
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

    internal InputData? GetData(int tick) => _controls.GetValueOrDefault(tick);

    /// <summary>Takes the queued commands, up to the limit of an input; the rest follows with the next one.</summary>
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

    /// <summary>Returns an empty input, to be passed to <see cref="AddData"/> or <see cref="GiveBack"/>.</summary>
    internal InputData NewData() => _inputs.GetNew();

    /// <summary>Only the first input for a tick counts.</summary>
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

    /// <summary>
    /// Fills the ticks between a player's last input and the computer's first one with empty inputs, and drops any received for them.
    /// </summary>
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
