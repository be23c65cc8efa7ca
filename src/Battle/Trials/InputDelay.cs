namespace Quillmoor.Battle;

/// <summary>Delays players' decisions until the tick in which all clients execute them, for as long as the lockstep does.</summary>
public sealed class InputDelay
{
    /// <summary>Ticks from a decision to the tick before its execution.</summary>
    public const int Ticks = SimpleSyncCore.SyncBufferSize;

    private readonly List<SyncCommand>[][] _inputs = new List<SyncCommand>[Ticks + 1][];
    private int _last;

    public InputDelay(int players)
    {
        for (var i = 0; i < _inputs.Length; i++)
        {
            _inputs[i] = [.. Enumerable.Range(0, players).Select(_ => new List<SyncCommand>())];
        }
    }

    /// <summary>Takes the player's commands since the last tick.</summary>
    public void Send(Battle_Player player)
    {
        var input = _inputs[_last][player.m_PlayerNo];
        input.Clear();
        input.AddRange(player.m_SyncPlayer.m_CommandList);
        player.m_SyncPlayer.m_CommandList.Clear();
    }

    /// <summary>The inputs for the next tick, by player number. Valid until the next call.</summary>
    public List<SyncCommand>[] Receive()
    {
        _last = (_last + 1) % _inputs.Length;
        return _inputs[_last];
    }
}
