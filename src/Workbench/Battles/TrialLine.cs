using Quillmoor.Game;
using Quillmoor.Records;
using Quillmoor.Server;

namespace Quillmoor.Workbench;

/// <summary>
/// A connection to the relay as bad as real ones: a varying delay of 20 to 250 ms, and occasional interruptions of up to three seconds,
/// after which everything arrives at once. Messages are never lost or reordered. Time is counted in steps of a battle.
/// </summary>
public sealed class TrialLine : IRelay, IRelayListener
{
    private const int LongestDelay = 4;
    private const int LongestPause = 90;
    private const double PauseChance = 0.0006;

    private readonly Queue<(int Due, Action Arrive)> _messages = [];
    private readonly Random _random;
    private readonly IRelayListener _client;
    private readonly int _delay;
    private int _time;
    private int _last;

    public TrialLine(Relay relay, int user, Random random)
    {
        _random = random;
        _delay = random.Next(1, LongestDelay + 1);
        Client = new RelayClient(_ => this);
        Client.RoomListUpdated += _ => IsInLobby = true;
        _client = Client;
        Seat = relay.Enter(new RelayMember { UserID = user }, this, putOut: () => Delay(Client.LineLost));
    }

    public RelayClient Client { get; }

    /// <summary>The relay's end of the connection.</summary>
    public RelaySeat Seat { get; }

    public bool IsInLobby { get; private set; }

    public void Step()
    {
        _time++;
        if (_random.NextDouble() < PauseChance)
        {
            FallSilent(_random.Next(LongestPause));
        }

        while (_messages.TryPeek(out var message) && message.Due <= _time)
        {
            _messages.Dequeue();
            message.Arrive();
        }

        Client.Poll();
    }

    /// <summary>Interrupts the connection for a number of steps.</summary>
    public void FallSilent(int steps) => _last = Math.Max(_last, _time + steps);

    public Task CreateRoom(string name, Dictionary<string, string> properties, int seenList) =>
        Delay(() => Seat.CreateRoom(name, properties, seenList));

    public Task JoinRoom(string name, int below) => Delay(() => Seat.JoinRoom(name, below));

    public Task SetProperty(string name, string value) => Delay(() => Seat.SetProperty(name, value));

    public Task RaiseEvent(byte code, byte[] content, int[]? receivers) => Delay(() => Seat.RaiseEvent(code, content, receivers));

    public Task Miss(int member) => Delay(() => Seat.Miss(member));

    public Task Leave() => Delay(() => Seat.Leave());

    public Task RoomsChanged(RelayRoomInfo[] rooms, int list) => Delay(() => _client.RoomsChanged(rooms, list));

    public Task RoomRefused() => Delay(() => _client.RoomRefused());

    public Task RoomChanged(RelayRoomState room) => Delay(() => _client.RoomChanged(room));

    public Task AudienceChanged(int[] watchers) => Delay(() => _client.AudienceChanged(watchers));

    public Task EventRaised(byte code, byte[] content, int sender) => Delay(() => _client.EventRaised(code, content, sender));

    private Task Delay(Action arrive)
    {
        _last = Math.Max(_last, _time + _delay + _random.Next(2));
        _messages.Enqueue((_last, arrive));
        return Task.CompletedTask;
    }
}
