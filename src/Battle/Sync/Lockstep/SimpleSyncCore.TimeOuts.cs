using static Quillmoor.Battle.SyncEvents;

namespace Quillmoor.Battle;

/// <summary>
/// What happens when inputs stay away: the battle stalls, and then it goes on without whoever held it up. Whoever was away for ten seconds
/// still comes back to the same battle; a line that is closed isn't waited for.
/// </summary>
internal sealed partial class SimpleSyncCore
{
    private const float TimeoutWarningTime = 1;
    private const float TimeOutLimit = 12;

    /// <summary>The room knows by then who can't be heard. Whoever still holds up the battle does so on purpose.</summary>
    private const float LongestWaitForTalkers = 13.5f;

    /// <summary>When the others haven't agreed by then who is lost, this client goes on alone.</summary>
    private const float LongestStall = 14;

    /// <summary>
    /// Seconds for which one player may hold up the others in a whole battle, besides what a slow line costs in every tick.
    /// </summary>
    private const float WaitingAllowed = 30;
    private const float WaitingPerTick = 2 * Measure.FixedDeltaTime;

    private const float NearlyAll = 0.6f;
    private const int ExitNoticeInterval = 15;
    private const int NoticeSent = 1;
    private const int NoticeReceived = 2;

    /// <summary>Seconds of missed steps in a row.</summary>
    private float _timeOutCount;

    /// <summary>All inputs are made at this client, and none is sent.</summary>
    private bool _timeOutMode;

    private int _timeOutMessageTime;
    private int _exitNotices;
    private bool _disconnectCallbackDisable;

    /// <summary>Inputs are late; about once a second.</summary>
    public Action m_SimpleSyncInfoCallback { get; set; }

    /// <summary>Somebody is gone, or there is nothing left to watch.</summary>
    public Action m_SimpleSyncInfoDisconnectCallback { get; set; }

    private float MostWaiting => WaitingAllowed + _ticks * WaitingPerTick;

    /// <summary>The last step did nothing but wait for somebody.</summary>
    public bool IsWaiting { get; private set; }

    public bool IsUnstable() => _latenessWait > 0 || _timeOutCount >= TimeoutWarningTime;

    public bool IsOpponentTimeOut() => _timeOutMode;

    /// <param name="disableCallback">The battle is over as it should be; nobody needs to be told when others leave.</param>
    public void SendExitNotice(bool disableCallback)
    {
        _disconnectCallbackDisable = disableCallback;
        _exitNotices |= NoticeSent;
        if (!_spectator)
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
                if (isFullSecond && !_spectator)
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
        if ((_timeOutCount >= LongestStall && !IsCutOff()) || (_spectator && !_activePlayers.Exists(IsOtherHuman)))
        {
            PlayOnAlone();
        }
    }

    private bool HoldsUp(SimpleSyncPlayer player) =>
        player.IsHuman && (State == SyncState.WAITING_PLAYERS ? !player.m_SentSyncedStart : !IsInputReady(player));

    /// <summary>What this client has said of the others hasn't come back. Its own line is away, and may end.</summary>
    private bool IsCutOff() => LocalPlayer is not null
        && _activePlayers.Exists(player => player.m_OwnDropReport is not null && !player.m_DropReports.ContainsKey(LocalPlayer.ID));

    /// <summary>The clients have parted.</summary>
    private void PlayOnAlone()
    {
        TellOfLoss();
        if (_spectator)
        {
            // What would come now isn't the players' battle.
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
