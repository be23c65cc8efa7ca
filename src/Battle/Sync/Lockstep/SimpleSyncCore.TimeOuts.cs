using static Quillmoor.Battle.SyncEvents;

namespace Quillmoor.Battle;

/// <summary>What happens when inputs stay away: the battle stalls for some seconds, and then this client plays on alone.</summary>
internal sealed partial class SimpleSyncCore
{
    private const float TIMEOUT_WARNING_TIME = 1;
    private const float m_TimeOutLimit = 5;
    private const float TicksPerSecond = 30;
    private const int ExitNoticeInterval = 15;
    private const int NoticeSent = 1;
    private const int NoticeReceived = 2;

    /// <summary>Seconds of missed steps in a row.</summary>
    private float m_TimeOutCount;

    /// <summary>All inputs are made at this client, and none is sent.</summary>
    private bool m_TimeOutMode;

    private int m_TimeOutMessageTime;
    private int m_GetExitNotice;
    private bool m_DisconnectCallbackDisable;
    private bool m_ErrorNotifier;
    private bool m_ErrorPlayer;

    /// <summary>Inputs are late; about once a second.</summary>
    public Action m_SimpleSyncInfoCallback { get; set; }

    /// <summary>Somebody is gone, or there is nothing left to watch.</summary>
    public Action m_SimpleSyncInfoDisconnectCallback { get; set; }

    /// <summary>From now on this client plays for the silent players.</summary>
    public Action m_SimpleSyncTimeOutCallback { get; set; }

    public bool IsUnstable() => m_LatenssWait > 0 || m_TimeOutCount >= TIMEOUT_WARNING_TIME;

    /// <summary>Another player has left in the middle, and this client didn't notice by itself.</summary>
    public bool IsErrorPlayer() => m_ErrorPlayer && !m_ErrorNotifier;

    public bool IsOpponentTimeOut() => m_TimeOutMode;

    /// <param name="disableCallback">The battle is over as it should be; nobody needs to be told when others leave.</param>
    public void SendExitNotice(bool disableCallback)
    {
        m_DisconnectCallbackDisable = disableCallback;
        m_GetExitNotice |= NoticeSent;
        if (!m_Spectator)
        {
            m_Communicator.OpRaiseEvent(disableCallback ? EXIT_NOTICE_NORMAL : EXIT_NOTICE, [LocalPlayer.ID]);
        }
    }

    private void CountMissingTime()
    {
        m_TimeOutCount += Measure.FixedDeltaTime;
        if (m_TimeOutCount >= TIMEOUT_WARNING_TIME && (int)(m_TimeOutCount * TicksPerSecond) % (int)TicksPerSecond == 0)
        {
            m_SimpleSyncInfoCallback?.Invoke();
        }

        if (m_TimeOutCount >= m_TimeOutLimit)
        {
            PlayOnAlone();
        }
    }

    private void PlayOnAlone()
    {
        if (!m_DisconnectCallbackDisable)
        {
            m_SimpleSyncInfoDisconnectCallback?.Invoke();
        }

        if (m_Spectator)
        {
            // What would come now isn't the players' battle.
            End();
            return;
        }

        m_ErrorNotifier = true;
        TimeOutSetting();
        m_SimpleSyncTimeOutCallback?.Invoke();
    }

    private void TimeOutSetting()
    {
        m_TimeOutMode = true;
        m_ActivePlayers.ForEach(player => player.m_TimeOutFlag = true);
    }

    private void RepeatExitNotice()
    {
        if (m_TimeOutMode && ++m_TimeOutMessageTime % ExitNoticeInterval == 0 && m_GetExitNotice != (NoticeSent | NoticeReceived))
        {
            SendExitNotice(disableCallback: false);
        }
    }

    private void OnExitNoticeReceived(bool isNormal)
    {
        if (m_Spectator && !isNormal)
        {
            // It sees what has arrived to its end first.
            return;
        }

        TimeOutSetting();
        m_GetExitNotice |= NoticeReceived;
        if (!isNormal && !m_DisconnectCallbackDisable)
        {
            m_ErrorPlayer = true;
            m_SimpleSyncInfoDisconnectCallback?.Invoke();
        }
    }
}
