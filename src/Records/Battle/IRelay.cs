namespace Quillmoor.Records;

/// <summary>
/// What a client asks of the relay. Who enters is in the lobby, and gets a list of its rooms; what was asked takes effect in the order of
/// asking.
/// </summary>
public interface IRelay
{
    /// <summary>Makes a room and enters it. It is gone when its last member leaves.</summary>
    /// <param name="seenList">
    /// The list that had no fitting room. When somebody else has begun to wait for such a battle since, the client looks at that room
    /// first: so two who search in the same moment don't wait for each other in two rooms.
    /// </param>
    Task CreateRoom(string name, Dictionary<string, string> properties, int seenList);

    /// <param name="below">
    /// Only while the room has fewer members; 0 for those who watch, who may come once the players are together.
    /// </param>
    Task JoinRoom(string name, int below);

    /// <summary>Changes a property of the room that the member leads.</summary>
    Task SetProperty(string name, string value);

    /// <summary>Those who watch can only ask for the battle's record, see <see cref="RelayTerms.RecordPlease"/>.</summary>
    /// <param name="receivers">
    /// Everybody else when left out, nobody when empty, and with <see cref="RelayTerms.Everybody"/> the sender, too: who hears it back
    /// knows that the others hear it, and what they have heard before.
    /// </param>
    Task RaiseEvent(byte code, byte[] content, int[]? receivers);

    /// <summary>
    /// The battle waits for another player. When the relay hasn't heard them for some seconds either, they are out of the room, and their
    /// line ends. Whoever says so is heard.
    /// </summary>
    Task Miss(int member);

    /// <summary>Goes out of the room and the lobby.</summary>
    Task Leave();
}

/// <summary>What the relay tells a client. Everything arrives in the order in which it happened.</summary>
public interface IRelayListener
{
    /// <summary>
    /// All rooms, whenever one of them changes, and after a refusal. Whoever is in a room, or on the way there, hears nothing of them.
    /// </summary>
    /// <param name="list">The list's number.</param>
    Task RoomsChanged(RelayRoomInfo[] rooms, int list);

    /// <summary>The client is still in the lobby: there are newer rooms, or the one that it wanted is full or gone.</summary>
    Task RoomRefused();

    /// <summary>The client's own room as it is now: after entering it, and whenever a player comes or goes or a property changes.</summary>
    Task RoomChanged(RelayRoomState room);

    /// <summary>Others look on now.</summary>
    /// <param name="watchers">Their numbers.</param>
    Task AudienceChanged(int[] watchers);

    Task EventRaised(byte code, byte[] content, int sender);
}

public static class RelayTerms
{
    /// <summary>Where the server has it. Clients that speak in another way don't find each other.</summary>
    public const string Path = "/relay/2";

    /// <summary>A receiver of events that stands for all in the room.</summary>
    public const int Everybody = 0;

    /// <summary>The event with which somebody who has come to watch asks whoever leads the room for all that has happened.</summary>
    public const byte RecordPlease = 33;

    /// <summary>Longer than everything that was done in a battle.</summary>
    public const int LongestEvent = 1024 * 1024;

    /// <summary>
    /// How often both ends say that they are there. A busy machine may need a moment to open a line, which must not hear this before its
    /// greeting.
    /// </summary>
    public static readonly TimeSpan KeepAlive = TimeSpan.FromSeconds(3);

    /// <summary>
    /// Longer than a battle waits for anybody, so that the others have decided by then, and than a busy machine is silent.
    /// </summary>
    public static readonly TimeSpan Patience = TimeSpan.FromSeconds(15);
}
