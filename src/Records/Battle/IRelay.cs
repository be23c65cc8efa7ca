namespace Quillmoor.Records;

/// <summary>
/// The calls from a client to the relay. A connected client is in the lobby and receives the list of rooms. Calls take effect in the order
/// in which they were made.
/// </summary>
public interface IRelay
{
    /// <summary>Creates a room and enters it. The room is removed when its last member leaves.</summary>
    /// <param name="seenList">Number of the room list that had no suitable room. If another player has opened one since, the call is
    /// refused and the client looks at that room first. Otherwise two players who search at the same moment would wait for each other in
    /// two rooms.</param>
    Task CreateRoom(string name, Dictionary<string, string> properties, int seenList);

    /// <param name="below">Join only while the room has fewer members; 0 for spectators, who may join once the players are
    /// complete.</param>
    Task JoinRoom(string name, int below);

    /// <summary>Changes a property of the room that the member leads; only <see cref="RoomProperties.ACCEPTANCE"/> can change.</summary>
    Task SetProperty(string name, string value);

    /// <summary>Spectators can only request the battle's record, see <see cref="RelayTerms.RecordPlease"/>.</summary>
    /// <param name="receivers">All others when null, nobody when empty, and with <see cref="RelayTerms.Everybody"/> the sender, too. A
    /// sender that gets its own event back knows that the others get it, and which events they got before it.</param>
    Task RaiseEvent(byte code, byte[] content, int[]? receivers);

    /// <summary>
    /// Reports that the battle is waiting for another player. If the relay hasn't heard from that player for some seconds either, it
    /// removes them from the room and closes their connection. The call also counts as a sign of life of its sender.
    /// </summary>
    Task Miss(int member);

    /// <summary>Leaves the room and the lobby.</summary>
    Task Leave();
}

/// <summary>The messages from the relay to a client, in the order in which things happened.</summary>
public interface IRelayListener
{
    /// <summary>
    /// All rooms, sent whenever one of them changes and after a refusal. Clients that are in a room or entering one don't get it.
    /// </summary>
    /// <param name="list">Number of the list.</param>
    Task RoomsChanged(RelayRoomInfo[] rooms, int list);

    /// <summary>The client is still in the lobby, because there are newer rooms, or the room is full or gone.</summary>
    Task RoomRefused();

    /// <summary>The state of the client's own room, sent after entering it and whenever a player or a property changes.</summary>
    Task RoomChanged(RelayRoomState room);

    /// <summary>The spectators have changed.</summary>
    /// <param name="watchers">Their numbers.</param>
    Task AudienceChanged(int[] watchers);

    Task EventRaised(byte code, byte[] content, int sender);
}

public static class RelayTerms
{
    /// <summary>The relay's path on the server. Clients with another protocol use another path, so that they don't meet.</summary>
    public static readonly string Path = $"/relay/{VersionManager.Protocol}";

    /// <summary>A receiver that stands for everybody in the room.</summary>
    public const int Everybody = 0;

    /// <summary>The event with which a new spectator asks the room's leader for everything that has happened so far.</summary>
    public const byte RecordPlease = 33;

    /// <summary>Higher codes belong to the battle itself: with the first of them it has begun.</summary>
    public const byte LastSceneEvent = 50;

    /// <summary>Longer than the record of a whole battle.</summary>
    public const int LongestEvent = 1024 * 1024;

    /// <summary>Interval in which both ends send keep-alive messages.</summary>
    public static readonly TimeSpan KeepAlive = TimeSpan.FromSeconds(3);

    /// <summary>
    /// Timeout of a silent connection. Longer than a battle waits for a player, so that the others have decided by then, and longer than a
    /// busy machine may be silent.
    /// </summary>
    public static readonly TimeSpan Patience = TimeSpan.FromSeconds(15);
}
