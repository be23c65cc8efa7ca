using Quillmoor.Records;

namespace Quillmoor.Battle.Tests;

/// <summary>A room that delays messages by a number of fixed steps, but keeps their order.</summary>
internal sealed class FakeRoom(int clients, int delay = 0, int jitter = 0)
{
    private const int MostMembers = 8;
    private const int LongestSilence = 364;

    private readonly Random _random = new(1);
    private readonly List<Connection> _connections = [];
    private int _time;

    /// <summary>All messages sent, in their order.</summary>
    public List<(int Sender, byte Code, byte[] Content)> Sent { get; } = [];

    /// <summary>Decides by sender and code which messages are lost.</summary>
    public Func<int, byte, bool> Loses { get; set; } = (_, _) => false;

    /// <summary>False when all connections have ended.</summary>
    public bool IsOnline { get; set; } = true;

    /// <summary>The step in which each member last sent a message.</summary>
    private readonly Dictionary<int, int> _heard = [];

    public IReadOnlyList<SimpleSyncPlayerInfo> Players { get; set; } =
        [.. Enumerable.Range(1, clients).Select(id => new SimpleSyncPlayerInfo((byte)id, $"player {id}"))];

    public ICommunicator Join()
    {
        _connections.Add(new Connection(this, _connections.Count + 1));
        return _connections[^1];
    }

    public void Step()
    {
        _time++;
        _connections.ForEach(connection => connection.Deliver());
    }

    /// <summary>Sends a message in the sender's name.</summary>
    public void Send(int sender, byte code, byte[] content, IReadOnlyList<int> receivers = null)
    {
        Sent.Add((sender, code, content));
        if (Loses(sender, code))
        {
            return;
        }

        _heard[sender] = _time;
        foreach (var connection in _connections)
        {
            if (receivers is [RelayTerms.Everybody]
                || (connection.PlayerId != sender && receivers?.Contains(connection.PlayerId) != false))
            {
                connection.Inbox[sender - 1].Enqueue((_time + delay + _random.Next(jitter + 1), code, content));
            }
        }
    }

    private void Miss(int sender, int member)
    {
        _heard[sender] = _time;
        if (_time - _heard.GetValueOrDefault(member) >= LongestSilence)
        {
            Players = [.. Players.Where(player => player.Id != member)];
        }
    }

    private sealed class Connection(FakeRoom room, int playerId) : ICommunicator
    {
        private OnEventReceived _listener;

        public Queue<(int Due, byte Code, byte[] Content)>[] Inbox { get; } =
            [.. Enumerable.Range(0, MostMembers).Select(_ => new Queue<(int, byte, byte[])>())];

        public bool IsOnline => room.IsOnline;

        public int PlayerId => playerId;

        public IReadOnlyList<SimpleSyncPlayerInfo> RoomPlayers => room.Players;

        public void OpRaiseEvent(byte eventCode, ReadOnlySpan<byte> message, IReadOnlyList<int> toPlayers = null) =>
            room.Send(playerId, eventCode, message.ToArray(), toPlayers);

        public void LeaveRoom() => room.Players = [.. room.Players.Where(player => player.Id != PlayerId)];

        public void Miss(int playerId) => room.Miss(PlayerId, playerId);

        public void AddEventListener(OnEventReceived listener) => _listener = listener;

        public void Deliver()
        {
            for (var i = 0; i < Inbox.Length; i++)
            {
                while (_listener is not null && Inbox[i].TryPeek(out var message) && message.Due <= room._time)
                {
                    Inbox[i].Dequeue();
                    _listener(message.Code, message.Content, i + 1);
                }
            }
        }
    }
}
