using static Quillmoor.Battle.SyncEvents;

namespace Quillmoor.Battle;

/// <summary>Starting, pausing and ending, locally and by other clients.</summary>
internal sealed partial class SimpleSyncCore
{
    /// <summary>
    /// Handles messages of other players' clients in every state. A client can't send for another player, and messages of spectators are
    /// ignored: the first spectator may have the same number as the computer player here.
    /// </summary>
    public void OnEventDataReceived(byte eventCode, ReadOnlySpan<byte> content, int senderId)
    {
        if (content.IsEmpty || !_communicator.IsOnline
            || !_players.TryGetValue((byte)senderId, out var sender) || sender.m_PlayerType != eGameMode.HUMAN)
        {
            return;
        }

        switch (eventCode)
        {
            case SEND_CODE:
                OnSyncedDataReceived(content, sender);
                break;
            case CONTROL_CODE:
                OnControlReceived(content[0], sender);
                break;
            case SYNCED_START_CODE:
                sender.m_SentSyncedStart = true;
                break;
            case EXIT_NOTICE or EXIT_NOTICE_NORMAL:
                OnExitNoticeReceived(sender);
                break;
            case CHECKSUM_CODE:
                OnCheckSumReceived(content, sender);
                break;
        }
    }

    public void RunSync(bool firstRun = false)
    {
        Run();
        if (!firstRun)
        {
            SendControl(CONTROL_EVENT_RUN);
        }
    }

    public void PauseSync()
    {
        Pause();
        SendControl(CONTROL_EVENT_PAUSE);
    }

    public void EndSync()
    {
        SendExitNotice(disableCallback: true);
        End();
        SendControl(CONTROL_EVENT_END);
    }

    /// <summary>Runs a single step of a paused battle.</summary>
    public void PauseStep()
    {
        if (State == SyncState.PAUSED)
        {
            RunSync();
            _pauseStep = true;
        }
    }

    public void Pause()
    {
        if (State == SyncState.RUNNING)
        {
            _callbacks.OnGamePaused();
            State = SyncState.PAUSED;
        }
    }

    private void Run()
    {
        switch (State)
        {
            case SyncState.NOT_STARTED:
                State = SyncState.WAITING_PLAYERS;
                break;
            case SyncState.WAITING_PLAYERS:
                State = SyncState.RUNNING;
                _timeOutCount = 0;
                _callbacks.OnGameStarted();
                break;
            case SyncState.PAUSED:
                State = SyncState.RUNNING;
                _callbacks.OnGameUnPaused();
                break;
        }
    }

    private void End()
    {
        if (State != SyncState.ENDED)
        {
            _callbacks.OnGameEnded();
            State = SyncState.ENDED;
        }
    }

    /// <summary>All clients start together. A client that pauses or ends an undecided battle leaves it.</summary>
    private void OnControlReceived(byte control, SimpleSyncPlayer sender)
    {
        switch (control)
        {
            case CONTROL_EVENT_RUN when State == SyncState.WAITING_PLAYERS:
                Run();
                break;
            case CONTROL_EVENT_PAUSE or CONTROL_EVENT_END when !_callbacks.IsDecided:
                Leave(sender, sender.m_LastTick);
                break;
        }
    }

    /// <summary>Spectators pause and leave without telling other clients.</summary>
    private void SendControl(byte control)
    {
        if (!IsSpectator)
        {
            _communicator.OpRaiseEvent(CONTROL_CODE, [control]);
        }
    }

    /// <summary>Starts when all clients are ready, or without those that don't respond in time.</summary>
    private void CheckSyncStart()
    {
        if (IsSpectator)
        {
            Run();
            return;
        }

        NoticeAbsence();
        if (_activePlayers.Exists(HoldsUp))
        {
            _communicator.OpRaiseEvent(SYNCED_START_CODE, [LocalPlayer.ID]);
            CountMissingTime();
        }
        else
        {
            RunSync();
        }
    }
}
