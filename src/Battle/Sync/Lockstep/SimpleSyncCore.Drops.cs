using static Quillmoor.Battle.SyncEvents;

namespace Quillmoor.Battle;

/// <summary>
/// How the others vote out a player whose client no longer shows that it is alive. Two or more who are left go on together, with the
/// computer in the place of the lost one, from the same tick on everywhere.
/// </summary>
internal sealed partial class SimpleSyncCore
{
    private const int ChecksumInterval = 100;

    /// <summary>Ticks without a sign of life after which a player is voted out.</summary>
    private const int CheckSumTickLimit = 300;

    /// <summary>Ticks from the last report until the computer takes over. By then every client has all reports.</summary>
    private const int TakeOverDelay = 150;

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
            if (player != LocalPlayer && player.m_PlayerType == eGameMode.HUMAN && !player.m_Dropped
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
            player.m_DropReports.TryAdd(LocalPlayer.ID, player.m_LastTick);
            CheckDropPlayer(player);
            if (player.GetData(player.m_LastTick) is { } last)
            {
                m_Communicator.OpRaiseEvent(SEND_CODE, Encode(last, player.m_LastTick, LocalPlayer.ID));
            }
        }

        _lostPlayers.Clear();
    }

    private void CheckDropPlayer(SimpleSyncPlayer player)
    {
        var humans = CountHumans();
        var reports = player.m_DropReports.Count;
        if (m_TimeOutMode || player == LocalPlayer || player.m_Dropped || reports < 1 || reports < humans - 1)
        {
            return;
        }

        player.m_Dropped = true;
        if (humans > 2)
        {
            player.m_TakeOverTick = player.m_DropReports.Values.Max() + TakeOverDelay;
            return;
        }

        m_PlayersDisconnect.Add(player.ID);
        PlayOnAlone();
    }

    private int CountHumans()
    {
        var count = 0;
        foreach (var player in m_ActivePlayers)
        {
            count += player.m_PlayerType == eGameMode.HUMAN && !player.m_Dropped ? 1 : 0;
        }

        return count;
    }
}
