namespace Quillmoor.Battle;

public delegate void OnEventReceived(byte eventCode, ReadOnlySpan<byte> content, int senderId);

/// <summary>
/// The way to the other clients of a battle. Every message arrives, whole and in the order of sending, and between fixed steps, never
/// inside one.
/// </summary>
public interface ICommunicator
{
    /// <summary>False when nobody else can hear.</summary>
    bool IsOnline { get; }

    /// <summary>This client's number in the room.</summary>
    int PlayerId { get; }

    /// <summary>Those who play, by ascending number.</summary>
    IReadOnlyList<SimpleSyncPlayerInfo> RoomPlayers { get; }

    /// <summary>
    /// Everybody else gets the message, or only those in the list, see <see cref="Records.IRelay.RaiseEvent"/>. The bytes are the caller's
    /// again afterwards.
    /// </summary>
    void OpRaiseEvent(byte eventCode, ReadOnlySpan<byte> message, IReadOnlyList<int> toPlayers = null);

    /// <summary>
    /// The battle waits for a player. Whoever can't be heard for long is then no longer in the room. Said again and again: who waits sends
    /// nothing else, and must be heard.
    /// </summary>
    void Miss(int playerId);

    /// <summary>Replaces the listener before.</summary>
    void AddEventListener(OnEventReceived listener);
}
