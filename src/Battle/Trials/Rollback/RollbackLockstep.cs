using static Quillmoor.Battle.SyncEvents;

namespace Quillmoor.Battle;

/// <summary>
/// A lockstep without input delay: each client runs ahead with the commands it knows. When a command arrives for a past tick, the client
/// goes back and runs the ticks since then again. Only players' orders are sent; each client computes everything else. The game doesn't use
/// it, as views would have to undo what they have shown.
/// </summary>
public sealed class RollbackLockstep
{
    private readonly BattleContext _context;
    private readonly ICommunicator _room;
    private readonly WorldClone[] _snapshots;
    private readonly MessageWriter _message = new();

    /// <summary>Each player's orders, by tick.</summary>
    private readonly Dictionary<int, InputData>[] _orders;

    private int _tick;

    /// <summary>The first tick that ran without an order belonging to it.</summary>
    private int _wrongFrom = int.MaxValue;

    /// <param name="window">Number of ticks a client may run ahead of the inputs it has received.</param>
    public RollbackLockstep(BattleContext context, ICommunicator room, int window)
    {
        _context = context;
        _room = room;
        _snapshots = [.. Enumerable.Range(0, window).Select(_ => new WorldClone())];
        _orders = [.. context.Players.Select(_ => new Dictionary<int, InputData>())];

        // No other client reports hits and heals.
        context.IsOpponentTimeOut = true;
        room.AddEventListener(OnEventDataReceived);
    }

    public int Ticks => _tick;

    /// <summary>Number of ticks run again.</summary>
    public int Repeated { get; private set; }

    /// <summary>Runs the next tick, unless the other clients are too far behind.</summary>
    public void Step()
    {
        Correct();
        var latest = _tick - _snapshots.Length;
        if (latest >= 0 && _context.Players.Exists(player => player.IsHuman && !_orders[player.m_PlayerNo].ContainsKey(latest)))
        {
            return;
        }

        var own = new InputData();
        own.m_Commands.AddRange(_context.Players[_context.LocalPlayerNo].m_SyncPlayer.m_CommandList.Where(SyncCommandLayout.IsOrder));
        _orders[_context.LocalPlayerNo][_tick] = own;
        _message.Clear();
        _message.Int(_tick);
        _message.Byte((byte)_context.LocalPlayerNo);
        own.Serialize(_message);
        _room.OpRaiseEvent(SEND_CODE, _message.Message);
        Run(_tick++);
    }

    /// <summary>Goes back and runs past ticks again when orders have arrived late.</summary>
    public void Correct()
    {
        if (_wrongFrom >= _tick)
        {
            return;
        }

        _snapshots[_wrongFrom % _snapshots.Length].Restore();
        for (var tick = _wrongFrom; tick < _tick; tick++)
        {
            Run(tick);
            Repeated++;
        }

        _wrongFrom = int.MaxValue;
    }

    private void Run(int tick)
    {
        _snapshots[tick % _snapshots.Length].Clone(_context);
        _context.Tick([.. _context.Players.Select(player => CommandsOf(player, tick))]);
    }

    /// <summary>The commands that follow from the previous tick, and the players' orders. Orders not received yet count as none.</summary>
    private List<SyncCommand> CommandsOf(Battle_Player player, int tick)
    {
        var queue = player.m_SyncPlayer.m_CommandList;
        var commands = queue.Where(command => !player.IsHuman || !SyncCommandLayout.IsOrder(command)).ToList();
        queue.Clear();
        commands.AddRange(_orders[player.m_PlayerNo].GetValueOrDefault(tick)?.m_Commands ?? []);
        return commands;
    }

    private void OnEventDataReceived(byte eventCode, ReadOnlySpan<byte> content, int senderId)
    {
        var message = new MessageReader(content);
        var (tick, player, input) = (message.Int(), message.Byte(), new InputData());
        if (eventCode == SEND_CODE && player < _orders.Length && input.TryDeserialize(ref message) && _orders[player].TryAdd(tick, input)
            && tick < _tick && input.m_Commands.Count > 0)
        {
            _wrongFrom = Math.Min(_wrongFrom, tick);
        }
    }
}
