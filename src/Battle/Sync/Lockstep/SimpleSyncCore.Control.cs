using static Quillmoor.Battle.SyncEvents;

namespace Quillmoor.Battle;

/// <summary>Starting, pausing and ending, here and at the other clients.</summary>
internal sealed partial class SimpleSyncCore
{
    /// <summary>Takes what another player's client has sent, in every state. Those who watch have no say.</summary>
    public void OnEventDataReceived(byte eventCode, ReadOnlySpan<byte> content, int senderId)
    {
        if (content.IsEmpty || (m_Communicator.IsOnline && !m_Players.ContainsKey((byte)senderId)))
        {
            return;
        }

        switch (eventCode)
        {
            case SEND_CODE:
                OnSyncedDataReceived(content, senderId);
                break;
            case CONTROL_CODE:
                OnControlReceived(content[0]);
                break;
            case SYNCED_START_CODE when m_Players.TryGetValue(content[0], out var player):
                player.m_SentSyncedStart = true;
                break;
            case EXIT_NOTICE or EXIT_NOTICE_NORMAL when m_Players.ContainsKey(content[0]):
                OnExitNoticeReceived(isNormal: eventCode == EXIT_NOTICE_NORMAL);
                break;
            case CHECKSUM_CODE:
                OnChecksumReceived(senderId);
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

    /// <summary>Lets a paused battle go on for one step.</summary>
    public void PauseStep()
    {
        if (State == SyncState.PAUSED)
        {
            RunSync();
            m_PauseStep = true;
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
                m_TimeOutCount = 0;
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

    /// <summary>
    /// Clients that have parted no longer steer each other: whoever is through with the result first must not stop the other's.
    /// </summary>
    private void OnControlReceived(byte control)
    {
        if (m_TimeOutMode)
        {
            return;
        }

        switch (control)
        {
            case CONTROL_EVENT_PAUSE:
                Pause();
                break;
            case CONTROL_EVENT_RUN:
                Run();
                break;
            case CONTROL_EVENT_END:
                End();
                break;
        }
    }

    /// <summary>A spectator who pauses or leaves does so alone.</summary>
    private void SendControl(byte control)
    {
        if (!m_Spectator)
        {
            m_Communicator.OpRaiseEvent(CONTROL_CODE, [control], m_AuxActivePlayersIds);
        }
    }

    /// <summary>Begins as soon as every client is ready, and without those who stay silent for too long.</summary>
    private void CheckSyncStart()
    {
        if (m_Spectator)
        {
            Run();
            return;
        }

        var isEverybodyReady = true;
        foreach (var player in m_ActivePlayers)
        {
            isEverybodyReady &= player.m_SentSyncedStart || player.m_PlayerType == eGameMode.CPU;
        }

        if (!isEverybodyReady)
        {
            m_Communicator.OpRaiseEvent(SYNCED_START_CODE, [LocalPlayer.ID]);
            CountMissingTime();
            if (!m_TimeOutMode)
            {
                return;
            }
        }

        RunSync();
    }
}
