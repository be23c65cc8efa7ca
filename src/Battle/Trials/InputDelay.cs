namespace Quillmoor.Battle;

/// <summary>What players decide, on its way to the tick in which everybody carries it out. It takes as long as in the lockstep.</summary>
public sealed class InputDelay
{
    /// <summary>Between the tick in which something is decided and the one before it is carried out.</summary>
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

    /// <summary>Takes what a player has decided since the last tick.</summary>
    public void Send(Battle_Player player)
    {
        var input = _inputs[_last][player.m_PlayerNo];
        input.Clear();
        input.AddRange(player.m_SyncPlayer.m_CommandList);
        player.m_SyncPlayer.m_CommandList.Clear();
    }

    /// <summary>What arrives in the next tick, by the number of the player. Valid until then.</summary>
    public List<SyncCommand>[] Receive()
    {
        _last = (_last + 1) % _inputs.Length;
        return _inputs[_last];
    }
}
