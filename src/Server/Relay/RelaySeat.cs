using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>A client of the relay: in the lobby, in a room, or gone.</summary>
public sealed class RelaySeat : IRelay
{
    private readonly Relay _relay;
    private readonly RelayCircle? _circle;

    /// <summary>For messages that the others have to receive.</summary>
    private readonly RelayAllowance _speech = RelayAllowance.ForSpeech();

    internal RelaySeat(Relay relay, RelayMember who, IRelayListener listener, Action? putOut, RelayCircle? circle)
    {
        _circle = circle;
        _relay = relay;
        Who = who;
        Listener = listener;
        PutOut = putOut;
    }

    /// <summary>Without an ID, which each room assigns anew.</summary>
    public RelayMember Who { get; }

    /// <summary>Called within the relay's lock: it must neither block nor call back.</summary>
    internal IRelayListener Listener { get; }

    /// <summary>Closes the client's connection.</summary>
    internal Action? PutOut { get; }

    /// <summary>Null in the lobby.</summary>
    internal RelayRoom? Room { get; set; }

    internal bool IsWatching { get; set; }

    /// <summary>Within the room.</summary>
    internal int Id { get; set; }

    /// <summary>The player whom this spectator has asked for the battle's record.</summary>
    internal RelaySeat? Asked { get; set; }

    internal bool AwaitsRecord { get; set; }

    /// <summary>Whether the client was refused a room and needs the current list.</summary>
    internal bool IsRefused { get; set; }

    internal TimeSpan LastHeard { get; set; }

    /// <summary>Whether others have waited for the player since the last message.</summary>
    internal bool IsMissed { get; set; }

    /// <summary>How long the player has held up the others in total since the battle began.</summary>
    internal TimeSpan Silence { get; set; }

    public Task CreateRoom(string name, Dictionary<string, string> properties, int seenList) =>
        _relay.CreateRoom(this, name, properties, seenList);

    public Task JoinRoom(string name, int below) => _relay.JoinRoom(this, name, below);

    public Task SetProperty(string name, string value) => _relay.SetProperty(this, name, value);

    public Task RaiseEvent(byte code, byte[] content, int[]? receivers) => _relay.RaiseEvent(this, code, content, receivers);

    public Task Miss(int member) => _relay.Miss(this, member);

    public Task Leave() => _relay.Leave(this);

    internal bool MaySay(int length, TimeSpan now) => _speech.Take(length, now);

    internal bool Knows(int userID) => _circle?.Friends.Contains(userID) != false;

    internal bool IsCalledBy(int userID, int challenge) => _circle is null || _circle.Challenges.GetValueOrDefault(challenge) == userID;
}
