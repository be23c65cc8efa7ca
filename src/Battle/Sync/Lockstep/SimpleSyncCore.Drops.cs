using static Quillmoor.Battle.SyncEvents;

namespace Quillmoor.Battle;

/// <summary>How the others vote out a player whose client no longer shows that it is alive.</summary>
internal sealed partial class SimpleSyncCore
{
    private const int ChecksumInterval = 100;
    private const int MAX_PANIC_BEFORE_END_GAME = 5;

    /// <summary>Nobody is voted out until the next sign of life.</summary>
    private bool m_RejoinCheckSumFlag;

    private readonly List<SimpleSyncPlayer> _lostPlayers = [];
    private int m_ElapsedPanicTicks;
    private int _panics;

    private void SendInfoChecksum()
    {
        if (SyncedTick < ChecksumInterval || SyncedTick % ChecksumInterval != 0 || m_ActivePlayers.Count < 2 || m_Spectator)
        {
            return;
        }

        _message.Clear();
        _message.Byte(LocalPlayer.ID);
        _message.Int(SyncedTick);
        m_Communicator.OpRaiseEvent(CHECKSUM_CODE, _message.Message);
    }

    private void OnChecksumReceived(int senderId)
    {
        if (m_Players.TryGetValue((byte)senderId, out var sender) && sender != LocalPlayer)
        {
            sender.m_CheckSumTick = m_lastSafeTick;
            m_RejoinCheckSumFlag = false;
        }
    }

    /// <summary>Reports players without a sign of life, again in every tick.</summary>
    private void CeaseCheckSum()
    {
        if (_config.m_CheckSumTickLimit <= 0 || m_RejoinCheckSumFlag || m_ResumeWaitMode || m_TimeOutMode || m_Spectator
            || !m_Communicator.IsOnline)
        {
            return;
        }

        foreach (var player in m_ActivePlayers)
        {
            if (player != LocalPlayer && player.m_PlayerType == eGameMode.HUMAN
                && player.m_CheckSumTick + _config.m_CheckSumTickLimit < m_lastSafeTick)
            {
                _lostPlayers.Add(player);
            }
        }

        ReportLostPlayers();
    }

    /// <summary>After far too many missed steps those who hold the others up are reported; the fifth time ends the battle.</summary>
    private void CountPanic()
    {
        if (++m_ElapsedPanicTicks <= _config.m_PanicCountLimit)
        {
            return;
        }

        if (++_panics >= MAX_PANIC_BEFORE_END_GAME)
        {
            End();
            return;
        }

        m_ElapsedPanicTicks = 0;
        _lostPlayers.AddRange(m_ActivePlayers.Where(player => !player.IsDataReady(SyncedTick)));
        ReportLostPlayers();
    }

    private void ReportLostPlayers()
    {
        foreach (var player in _lostPlayers)
        {
            player.m_DropReporters.Add(LocalPlayer.ID);
            CheckDropPlayer(player);
            if (player.GetData(player.m_LastTick) is { } last)
            {
                m_Communicator.OpRaiseEvent(SEND_CODE, Encode(last, player.m_LastTick, LocalPlayer.ID));
            }
        }

        _lostPlayers.Clear();
    }

    /// <summary>Drops the player once all others have reported it; true when it no longer counts among the active ones.</summary>
    private bool CheckDropPlayer(SimpleSyncPlayer player)
    {
        var reports = player.m_DropReporters.Count;
        if (m_TimeOutMode || player == LocalPlayer || player.m_Dropped || reports < 1 || reports < m_ActivePlayers.Count - 1)
        {
            return false;
        }

        _panics = 0;
        player.m_Dropped = true;
        m_PlayersDisconnect.Add(player.ID);
        if (m_ActivePlayers.Count > 2)
        {
            return m_ActivePlayers.Remove(player);
        }

        PlayOnAlone();
        return false;
    }
}
