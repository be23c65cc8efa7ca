namespace Quillmoor.Battle;

/// <summary>
/// Everything that the players of a battle did, tick by tick. With the same seed and the same cards it gives the same battle again: as a
/// replay, or for somebody who begins to watch in the middle. Each record can be played once.
/// </summary>
public sealed class ReplayRecord
{
    internal ReplayRecord(List<SimpleSyncPlayer> players)
    {
        m_Players = players;
    }

    /// <summary>In the order in which they took part.</summary>
    internal List<SimpleSyncPlayer> m_Players { get; }

    /// <summary>Null when the bytes are damaged or have gaps, or don't belong to a battle of so many players.</summary>
    public static ReplayRecord FromReplayBytes(ReadOnlySpan<byte> bytes, int playerCount)
    {
        var players = new List<SimpleSyncPlayer>();
        var message = new MessageReader(bytes);
        while (!message.AtEnd)
        {
            if (SimpleSyncPlayer.Deserialize(ref message) is not { } player || players.Exists(other => other.ID == player.ID))
            {
                return null;
            }

            players.Add(player);
        }

        return players.Count == playerCount ? new ReplayRecord(players) : null;
    }

    /// <summary>Takes a tenth of a second for a whole battle, and may be done on another thread.</summary>
    public byte[] ToReplayBytes()
    {
        var message = new MessageWriter();
        foreach (var player in m_Players)
        {
            player.Serialize(message);
        }

        return message.Message.ToArray();
    }
}
