using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>One client at the relay: in the lobby, in a room, or gone.</summary>
public sealed class RelaySeat : IRelay
{
    private readonly Relay _relay;
    private readonly RelayCircle? _circle;

    /// <summary>For what others have to listen to.</summary>
    private readonly RelayAllowance _speech = RelayAllowance.ForSpeech();

    internal RelaySeat(Relay relay, RelayMember who, IRelayListener listener, Action? putOut, RelayCircle? circle)
    {
        _circle = circle;
        _relay = relay;
        Who = who;
        Listener = listener;
        PutOut = putOut;
    }

    /// <summary>Without a number, which each room gives anew.</summary>
    public RelayMember Who { get; }

    /// <summary>Is told things in the middle of the relay's work: it must neither wait nor ask back.</summary>
    internal IRelayListener Listener { get; }

    /// <summary>Ends the client's line.</summary>
    internal Action? PutOut { get; }

    /// <summary>None in the lobby.</summary>
    internal RelayRoom? Room { get; set; }

    /// <summary>The client has come to the room to see others fight.</summary>
    internal bool IsWatching { get; set; }

    /// <summary>In the room.</summary>
    internal int Id { get; set; }

    /// <summary>The one whom this client, which watches, has asked for the record of the battle.</summary>
    internal RelaySeat? Asked { get; set; }

    internal bool AwaitsRecord { get; set; }

    /// <summary>The client has asked for a room in vain, and has to hear which ones there are.</summary>
    internal bool IsRefused { get; set; }

    internal TimeSpan LastHeard { get; set; }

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
