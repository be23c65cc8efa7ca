namespace Quillmoor.Battle;

public delegate void OnEventReceived(byte eventCode, ReadOnlySpan<byte> content, int senderId);

/// <summary>
/// The connection to the other clients of a battle. Messages arrive complete, in the order of sending, and only between fixed steps.
/// </summary>
public interface ICommunicator
{
    /// <summary>False if no other client is connected.</summary>
    bool IsOnline { get; }

    /// <summary>This client's number in the room.</summary>
    int PlayerId { get; }

    /// <summary>Milliseconds that a message to the room and back takes; 0 until that is known.</summary>
    int RoundTripTime => 0;

    /// <summary>The players without spectators, in ascending order of their numbers.</summary>
    IReadOnlyList<SimpleSyncPlayerInfo> RoomPlayers { get; }

    /// <summary>
    /// Sends to all other clients, or only to those in the list; see <see cref="Records.IRelay.RaiseEvent"/>. The caller may reuse the
    /// buffer afterwards.
    /// </summary>
    void OpRaiseEvent(byte eventCode, ReadOnlySpan<byte> message, IReadOnlyList<int>? toPlayers = null);

    /// <summary>
    /// Reports that the battle waits for a player; players who stay silent for long are removed from the room. Called repeatedly, as a
    /// waiting client sends nothing else and must not seem silent itself.
    /// </summary>
    void Miss(int playerId);

    /// <summary>Leaves the room as if the connection was lost.</summary>
    void LeaveRoom();

    /// <summary>Replaces the previous listener.</summary>
    void AddEventListener(OnEventReceived listener);
}
