using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>One client at the relay: in the lobby, in a room, or gone.</summary>
public sealed class RelaySeat : IRelay
{
    private readonly Relay _relay;
    private readonly RelayCircle? _circle;

    internal RelaySeat(Relay relay, RelayMember who, IRelayListener listener, Action? replaced, RelayCircle? circle)
    {
        _circle = circle;
        _relay = relay;
        Who = who;
        Listener = listener;
        Replaced = replaced;
    }

    /// <summary>Without a number, which each room gives anew.</summary>
    public RelayMember Who { get; }

    /// <summary>Is told things in the middle of the relay's work: it must neither wait nor ask back.</summary>
    internal IRelayListener Listener { get; }

    internal Action? Replaced { get; }

    /// <summary>None in the lobby.</summary>
    internal RelayRoom? Room { get; set; }

    /// <summary>The client has come to the room to see others fight.</summary>
    internal bool IsWatching { get; set; }

    internal long LastHeard { get; set; }

    public Task CreateRoom(string name, Dictionary<string, string> properties, int seenList) =>
        _relay.CreateRoom(this, name, properties, seenList);

    public Task JoinRoom(string name, int below) => _relay.JoinRoom(this, name, below);

    public Task SetProperty(string name, string value) => _relay.SetProperty(this, name, value);

    public Task RaiseEvent(byte code, byte[] content, int[]? receivers) => _relay.RaiseEvent(this, code, content, receivers);

    public Task Leave() => _relay.Leave(this);

    internal bool Knows(int userID) => _circle?.Friends.Contains(userID) != false;

    internal bool IsCalledBy(int userID, int challenge) => _circle is null || _circle.Challenges.GetValueOrDefault(challenge) == userID;
}
