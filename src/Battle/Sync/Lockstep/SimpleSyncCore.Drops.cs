using static Quillmoor.Battle.SyncEvents;

namespace Quillmoor.Battle;

/// <summary>How the others vote out a player whose client no longer shows that it is alive.</summary>
internal sealed partial class SimpleSyncCore
{
    private const int ChecksumInterval = 100;

    /// <summary>Ticks without a sign of life after which a player is voted out.</summary>
    private const int CheckSumTickLimit = 300;

    private readonly List<SimpleSyncPlayer> _lostPlayers = [];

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
        }
    }

    /// <summary>Reports players without a sign of life, again in every tick.</summary>
    private void CeaseCheckSum()
    {
        if (m_TimeOutMode || m_Spectator || !m_Communicator.IsOnline)
        {
            return;
        }

        foreach (var player in m_ActivePlayers)
        {
            if (player != LocalPlayer && player.m_PlayerType == eGameMode.HUMAN
                && player.m_CheckSumTick + CheckSumTickLimit < m_lastSafeTick)
            {
                _lostPlayers.Add(player);
            }
        }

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
