using Quillmoor.Records;
using static Quillmoor.Battle.SyncEvents;

namespace Quillmoor.Battle;

/// <summary>
/// How a battle continues when a player has left or is lost: the computer takes over in the same tick on every client. A player who leaves
/// sends a notice or disappears from the room, after the same last input on every client. If a player is still connected but no longer
/// plays, the clients vote. A client that has voted runs no tick beyond the last input it has received, so the latest of these inputs is
/// the last one for all. Votes only count once the room has relayed them, so a client without a connection can't continue without the
/// others.
/// </summary>
internal sealed partial class SimpleSyncCore
{
    /// <summary>Ticks without a heartbeat after which a player is reported as lost.</summary>
    private const int CheckSumTickLimit = 300;

    /// <summary>The last tick of a player who has never sent an input.</summary>
    private const int NoTick = -1;

    /// <summary>Sent with a report in place of commands.</summary>
    private static readonly InputData Nothing = new();

    /// <summary>Whether there are still messages to handle that players may have sent before they left the room.</summary>
    public bool HasHeldEvents { get; set; }

    /// <summary>Reports players without a recent heartbeat.</summary>
    private void CeaseCheckSum()
    {
        foreach (var player in _activePlayers)
        {
            if (player.m_CheckSumTick + CheckSumTickLimit < _lastSafeTick)
            {
                Report(player);
            }
        }
    }

    private void NoticeAbsence()
    {
        foreach (var player in _activePlayers)
        {
            if (!HasHeldEvents && IsOtherHuman(player) && IsGone(player))
            {
                OnLeft(player);
            }
        }
    }

    /// <summary>
    /// If this client's own connection ends, all other players are gone and the battle is over here, unless only its result is left to
    /// show.
    /// </summary>
    private bool IsGone(SimpleSyncPlayer player) =>
        _communicator.IsOnline ? !IsInRoom(player) : !IsSpectator && _callbacks.IsDecided;

    private bool IsInRoom(SimpleSyncPlayer player)
    {
        foreach (var member in _communicator.RoomPlayers)
        {
            if (member.Id == player.ID)
            {
                return true;
            }
        }

        return false;
    }

    private void OnLeft(SimpleSyncPlayer player)
    {
        if (_callbacks.IsDecided)
        {
            // Each client plays the result on its own.
            TimeOutSetting();
        }
        else
        {
            Leave(player, player.m_LastTick);
        }
    }

    private void Report(SimpleSyncPlayer player)
    {
        if (!IsSpectator && !_timeOutMode && IsOtherHuman(player) && player.m_OwnDropReport is null)
        {
            Stats.Increment(CompoundStats.PANIC);
            player.m_OwnDropReport = player.m_LastTick;
            _communicator.OpRaiseEvent(SEND_CODE, Encode(Nothing, player.ID, player.m_LastTick, LocalPlayer.ID), [RelayTerms.Everybody]);
        }
    }

    private void OnReported(SimpleSyncPlayer player, SimpleSyncPlayer witness, int lastTick)
    {
        if (player == witness || witness.HasLeft || lastTick < NoTick || lastTick > _ticks + SyncBufferSize)
        {
            return;
        }

        player.m_DropReports.TryAdd(witness.ID, lastTick);
        if (SeemsLost(player))
        {
            Report(player);
        }

        CountVotes(player);
    }

    /// <summary>
    /// Whether the next tick is beyond the last input that a voter has received, so that the clients still have to agree on it. Spectators
    /// wait with the voters.
    /// </summary>
    private bool IsDoubted(SimpleSyncPlayer player)
    {
        if (!IsSpectator)
        {
            return SyncedTick > player.m_OwnDropReport;
        }

        foreach (var (voter, lastTick) in player.m_DropReports)
        {
            if (SyncedTick > lastTick && _players[voter].IsHuman)
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>Whether this client is about to report the player itself, or was until a moment ago.</summary>
    private bool SeemsLost(SimpleSyncPlayer player) =>
        player.m_LongWaitTick + 2 * SyncBufferSize >= _ticks
        || player.m_Waited >= MostWaiting * NearlyAll
        || player.m_CheckSumTick + CheckSumTickLimit * NearlyAll < _lastSafeTick;

    private void CountVotes(SimpleSyncPlayer player)
    {
        var voters = 0;
        foreach (var voter in _activePlayers)
        {
            if (voter != player && voter.IsHuman)
            {
                voters++;
                if (!player.m_DropReports.ContainsKey(voter.ID))
                {
                    return;
                }
            }
        }

        if (player == LocalPlayer && voters > 1)
        {
            _communicator.LeaveRoom();
        }
        else if (player == LocalPlayer)
        {
            // In a duel one's word stands against the other's. The room itself removes whoever is silent for too long.
            PlayOnAlone();
        }
        else
        {
            Leave(player, player.m_DropReports.Values.Max());
        }
    }

    /// <param name="lastTick">The last tick with the player's own input, the same on every client.</param>
    private void Leave(SimpleSyncPlayer player, int lastTick)
    {
        if (!player.IsHuman || _timeOutMode)
        {
            return;
        }

        // No client has sampled the computer's input for this tick yet.
        player.m_TakeOverTick = lastTick + SyncBufferSize + 2;
        player.FillGap(lastTick + 1, player.m_TakeOverTick);
        TakeEarlyInputs(player);
        _timeOutCount = 0;
        TellOfLoss();
        foreach (var other in _activePlayers)
        {
            if (other.IsHuman && other.m_DropReports.Count > 0)
            {
                CountVotes(other);
            }
        }
    }

    private bool IsOtherHuman(SimpleSyncPlayer player) => player != LocalPlayer && player.IsHuman;
}
