using static Quillmoor.Battle.SyncEvents;

namespace Quillmoor.Battle;

/// <summary>Heartbeats, which also check that all clients see the same battle.</summary>
internal sealed partial class SimpleSyncCore
{
    private const int ChecksumInterval = 100;

    /// <summary>Other clients' checksums may be this many ticks early or late.</summary>
    private const int CheckSumsKept = 1000;

    /// <summary>The local checksums, by tick.</summary>
    private readonly Dictionary<int, BattleCheckSum> _checkSums = [];

    private void SendInfoChecksum()
    {
        if (SyncedTick < ChecksumInterval || SyncedTick % ChecksumInterval != 0 || IsSpectator || !_communicator.IsOnline)
        {
            return;
        }

        var sum = _callbacks.GetCheckSum();
        _checkSums.Remove(SyncedTick - CheckSumsKept);
        _checkSums[SyncedTick] = sum;
        _message.Clear();
        _message.Byte(LocalPlayer.ID);
        _message.Int(SyncedTick);
        sum.Write(_message);
        _communicator.OpRaiseEvent(CHECKSUM_CODE, _message.Message);
        foreach (var player in _activePlayers)
        {
            CompareCheckSums(player, SyncedTick);
        }
    }

    private void OnCheckSumReceived(ReadOnlySpan<byte> content, SimpleSyncPlayer sender)
    {
        sender.m_CheckSumTick = _lastSafeTick;
        var message = new MessageReader(content);
        message.Byte();
        var tick = message.Int();
        var sum = BattleCheckSum.Read(ref message);
        if (!message.IsDamaged && tick % ChecksumInterval == 0 && Math.Abs((long)tick - SyncedTick) < CheckSumsKept)
        {
            sender.m_CheckSums[tick] = sum;
            CompareCheckSums(sender, tick);
        }
    }

    /// <summary>Compares as soon as both clients have reached the tick.</summary>
    private void CompareCheckSums(SimpleSyncPlayer player, int tick)
    {
        if (_checkSums.TryGetValue(tick, out var own) && player.m_CheckSums.Remove(tick, out var theirs) && own != theirs
            && player.IsHuman && !_timeOutMode && !_callbacks.IsDecided)
        {
            _callbacks.OnParted(player.ID, $"Tick {tick}: player {player.ID} sees {own.FindDifference(theirs)}.");
        }
    }
}
