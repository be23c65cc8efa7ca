using Quillmoor.Records;
using static Quillmoor.Battle.SyncEvents;

namespace Quillmoor.Battle;

/// <summary>
/// How the others go on without a player who has left or is lost: together, with the computer in that place, from the same tick on
/// everywhere. Whoever leaves says so, or is missed in the room, after the same last input at every client. About somebody who is heard and
/// plays no more they vote. Who has voted runs no tick beyond the last input that it knows of, so that the latest of these is the last for
/// all. Votes count where the room hears them: whose own line is away can't go on without the others.
/// </summary>
internal sealed partial class SimpleSyncCore
{
    /// <summary>Ticks without a sign of life after which a player is reported as lost.</summary>
    private const int CheckSumTickLimit = 300;

    /// <summary>Of somebody who has never sent any input.</summary>
    private const int NoTick = -1;

    /// <summary>What travels with a report instead of commands.</summary>
    private static readonly InputData Nothing = new();

    /// <summary>Reports players without a sign of life.</summary>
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
            if (IsOtherHuman(player) && IsGone(player))
            {
                OnLeft(player);
            }
        }
    }

    /// <summary>
    /// When this client's own line ends, nobody is heard any more: the battle is over with it, unless only its result is left to see.
    /// </summary>
    private bool IsGone(SimpleSyncPlayer player) =>
        _communicator.IsOnline ? !IsInRoom(player) : !_spectator && _callbacks.IsDecided;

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
            // Everybody walks through the result alone.
            TimeOutSetting();
        }
        else
        {
            Leave(player, player.m_LastTick);
        }
    }

    private void Report(SimpleSyncPlayer player)
    {
        if (!_spectator && !_timeOutMode && IsOtherHuman(player) && player.m_OwnDropReport is null)
        {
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

    /// <summary>This client is about to report the player itself, or was until a moment ago.</summary>
    private bool SeemsLost(SimpleSyncPlayer player) =>
        player.m_LongWaitTick + 2 * SyncBufferSize >= _ticks
        || player.m_Waited >= MostWaiting * NearlyAll
        || player.m_CheckSumTick + CheckSumTickLimit * NearlyAll < _lastSafeTick;

    private void CountVotes(SimpleSyncPlayer player)
    {
        foreach (var voter in _activePlayers)
        {
            if (voter != player && voter.IsHuman && !player.m_DropReports.ContainsKey(voter.ID))
            {
                return;
            }
        }

        if (player == LocalPlayer)
        {
            PlayOnAlone();
        }
        else
        {
            Leave(player, player.m_DropReports.Values.Max());
        }
    }

    /// <param name="lastTick">The last one that the player's own input counts for, the same at every client.</param>
    private void Leave(SimpleSyncPlayer player, int lastTick)
    {
        if (!player.IsHuman || _timeOutMode)
        {
            return;
        }

        // By then no client has sampled the computer's input for it yet.
        player.m_TakeOverTick = lastTick + SyncBufferSize + 2;
        player.FillGap(lastTick + 1, player.m_TakeOverTick);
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
