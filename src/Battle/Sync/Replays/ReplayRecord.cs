namespace Quillmoor.Battle;

/// <summary>
/// All inputs of a battle's players, by tick. With the same seed and cards they reproduce the battle, as a replay or for a late spectator.
/// Each record can only be played once.
/// </summary>
public sealed class ReplayRecord
{
    internal ReplayRecord(List<SimpleSyncPlayer> players)
    {
        m_Players = players;
    }

    /// <summary>In the order of their participation.</summary>
    internal List<SimpleSyncPlayer> m_Players { get; }

    /// <summary>The tick from which on the computer plays, by the ID of each player who has left. The bytes don't contain it.</summary>
    public Dictionary<byte, int> TakeOverTicks =>
        m_Players.Where(player => player.HasLeft).ToDictionary(player => player.ID, player => player.m_TakeOverTick);

    /// <summary>Null if the bytes are damaged or incomplete, or belong to a battle with another number of players.</summary>
    /// <param name="takeOverTicks">See <see cref="TakeOverTicks"/>.</param>
    public static ReplayRecord? FromReplayBytes(ReadOnlySpan<byte> bytes, int playerCount, Dictionary<byte, int> takeOverTicks)
    {
        var players = new List<SimpleSyncPlayer>();
        var message = new MessageReader(bytes);
        while (!message.AtEnd)
        {
            if (SimpleSyncPlayer.Deserialize(ref message) is not { } player || players.Exists(other => other.ID == player.ID))
            {
                return null;
            }

            player.m_TakeOverTick = takeOverTicks.GetValueOrDefault(player.ID, player.m_TakeOverTick);
            players.Add(player);
        }

        return players.Count == playerCount ? new ReplayRecord(players) : null;
    }

    /// <summary>Takes about 0.1 seconds for a whole battle, and may run on another thread.</summary>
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
