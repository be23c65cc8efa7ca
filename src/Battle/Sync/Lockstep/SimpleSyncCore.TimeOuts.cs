using static Quillmoor.Battle.SyncEvents;

namespace Quillmoor.Battle;

/// <summary>
/// Handles missing inputs: the battle stalls, and then continues without the player who held it up. A player who was away for ten seconds
/// still returns to the same battle; a closed connection isn't waited for.
/// </summary>
internal sealed partial class SimpleSyncCore
{
    private const float TimeoutWarningTime = 1;
    private const float TimeOutLimit = 12;

    /// <summary>By then the room has removed unreachable players. A player who still holds up the battle does so on purpose.</summary>
    private const float LongestWaitForTalkers = 13.5f;

    /// <summary>If the clients haven't agreed on the lost player by then, this client continues alone.</summary>
    private const float LongestStall = 14;

    /// <summary>Seconds that a player may hold up a whole battle, in addition to the allowance per tick for a slow connection.</summary>
    private const float WaitingAllowed = 30;
    private const float WaitingPerTick = 2 * Measure.FixedDeltaTime;

    private const float NearlyAll = 0.6f;
    private const int ExitNoticeInterval = 15;
    private const int NoticeSent = 1;
    private const int NoticeReceived = 2;

    /// <summary>Seconds of consecutive missed steps.</summary>
    private float _timeOutCount;

    /// <summary>Whether all inputs are created at this client, and none are sent.</summary>
    private bool _timeOutMode;

    private int _timeOutMessageTime;
    private int _exitNotices;
    private bool _disconnectCallbackDisable;

    /// <summary>Called about once a second while inputs are late.</summary>
    public Action? m_SimpleSyncInfoCallback { get; set; }

    /// <summary>Called when a player is lost, or when there is nothing left to watch.</summary>
    public Action? m_SimpleSyncInfoDisconnectCallback { get; set; }

    private float MostWaiting => WaitingAllowed + _ticks * WaitingPerTick;

    /// <summary>Whether the last step only waited for a player.</summary>
    public bool IsWaiting { get; private set; }

    public bool IsUnstable() => _latenessWait > 0 || _timeOutCount >= TimeoutWarningTime;

    public bool IsOpponentTimeOut() => _timeOutMode;

    /// <param name="disableCallback">Set when the battle ended normally; players who leave are then not reported.</param>
    public void SendExitNotice(bool disableCallback)
    {
        _disconnectCallbackDisable = disableCallback;
        _exitNotices |= NoticeSent;
        if (!IsSpectator)
        {
            _communicator.OpRaiseEvent(disableCallback ? EXIT_NOTICE_NORMAL : EXIT_NOTICE, [LocalPlayer.ID]);
        }
    }

    private void CountMissingTime()
    {
        IsWaiting = true;
        Stats.Increment(CompoundStats.MISSED_FRAMES);
        _timeOutCount += Measure.FixedDeltaTime;
        var isFullSecond = _timeOutCount >= TimeoutWarningTime && (int)(_timeOutCount * Measure.TicksPerSecond) % (int)Measure.TicksPerSecond == 0;
        if (isFullSecond)
        {
            m_SimpleSyncInfoCallback?.Invoke();
        }

        foreach (var player in _activePlayers)
        {
            if (HoldsUp(player))
            {
                player.m_Waited += Measure.FixedDeltaTime;
                player.m_LongWaitTick = _timeOutCount >= TimeOutLimit * NearlyAll ? _ticks : player.m_LongWaitTick;
                if (isFullSecond && !IsSpectator)
                {
                    _communicator.Miss(player.ID);
                }

                if (_timeOutCount >= LongestWaitForTalkers || player.m_Waited >= MostWaiting)
                {
                    Report(player);
                }
            }
        }

        NoticeAbsence();
        if ((_timeOutCount >= LongestStall && !IsCutOff()) || (IsSpectator && !_activePlayers.Exists(IsOtherHuman)))
        {
            PlayOnAlone();
        }
    }

    private bool HoldsUp(SimpleSyncPlayer player) =>
        player.IsHuman && (State == SyncState.WAITING_PLAYERS ? !player.m_SentSyncedStart : !IsInputReady(player));

    /// <summary>Whether this client's reports haven't come back from the room. Then its own connection is down, and may end.</summary>
    private bool IsCutOff() => LocalPlayer is not null
        && _activePlayers.Exists(player => player.m_OwnDropReport is not null && !player.m_DropReports.ContainsKey(LocalPlayer.ID));

    /// <summary>Called when the clients' battles have diverged.</summary>
    private void PlayOnAlone()
    {
        TellOfLoss();
        if (IsSpectator)
        {
            // Inputs received from now on would no longer show the players' battle.
            End();
            return;
        }

        foreach (var player in _activePlayers)
        {
            if (IsOtherHuman(player))
            {
                _playersDisconnect.Enqueue(player.ID);
            }
        }

        TimeOutSetting();
    }

    private void TellOfLoss()
    {
        if (!_disconnectCallbackDisable)
        {
            m_SimpleSyncInfoDisconnectCallback?.Invoke();
        }
    }

    private void TimeOutSetting()
    {
        _timeOutMode = true;
        _activePlayers.ForEach(player => player.m_TimeOutFlag = true);
    }

    private void RepeatExitNotice()
    {
        if (_timeOutMode && ++_timeOutMessageTime % ExitNoticeInterval == 0 && _exitNotices != (NoticeSent | NoticeReceived))
        {
            SendExitNotice(disableCallback: false);
        }
    }

    private void OnExitNoticeReceived(SimpleSyncPlayer player)
    {
        _exitNotices |= NoticeReceived;
        OnLeft(player);
    }
}
