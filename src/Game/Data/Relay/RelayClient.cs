using System.Buffers.Binary;
using System.Collections.Concurrent;
using System.Text;
using Quillmoor.Battle;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// The game's place at the relay, from one connection to its end. The relay speaks on other threads; what it says waits until the main
/// thread asks for it.
/// </summary>
public sealed class RelayClient : ICommunicator, IRelayListener
{
    /// <summary>More than a minute of a battle of four.</summary>
    private const int MostEarly = 8192;

    private readonly ConcurrentQueue<Action> _inbox = new();
    private readonly List<(byte Code, byte[] Content, int Sender)> _early = [];
    private readonly IRelay _line;

    private OnEventReceived _listener;
    private bool _isAnswered;
    private int _lastList;

    /// <summary>Lists that were made before the last request are out of date.</summary>
    private bool _isAsking;

    /// <param name="open">Makes the line on which this client hears the relay.</param>
    public RelayClient(Func<RelayClient, IRelay> open) => _line = open(this);

    public event Action<RelayRoomInfo[]> RoomListUpdated;

    /// <summary>The client has entered a room, somebody has come or gone, or a property has changed.</summary>
    public event Action RoomChanged;

    public event Action Disconnected;

    /// <summary>What the others <see cref="Tell(SceneEvent, int)"/>. The lockstep's messages go to its own listener.</summary>
    public event OnSceneEvent SceneEventRaised;

    /// <summary>While a scene loads, everything waits.</summary>
    public bool IsHeld { get; set; }

    /// <summary>The line is lost, or this client has left.</summary>
    public bool IsOver { get; private set; }

    /// <summary>The relay is there, and owes no answer.</summary>
    public bool IsHeard => !AwaitsAnswer && !IsOver;

    /// <summary>
    /// The relay hasn't greeted this client yet, or not answered what it has asked for. Who leaves now may leave somebody behind in a room that they
    /// have just entered.
    /// </summary>
    public bool AwaitsAnswer => !_isAnswered || _isAsking;

    /// <summary>None in the lobby.</summary>
    public RelayRoomState Room { get; private set; }

    public bool IsOnline => Room is not null && !IsOver;

    /// <summary>The number of whoever leads the room; none when only those are left who watch.</summary>
    public int? Leader => Room?.Members.FirstOrDefault()?.Id;

    public bool IsMaster => Leader is { } leader && leader == PlayerId;

    public int PlayerId => Room?.OwnId ?? 0;

    public IReadOnlyList<SimpleSyncPlayerInfo> RoomPlayers { get; private set; } = [];

    public void CreateRoom(string name, Dictionary<string, string> properties)
    {
        _isAsking = true;
        _line.CreateRoom(name, properties, _lastList);
    }

    public void JoinRoom(string name, int below)
    {
        _isAsking = true;
        _line.JoinRoom(name, below);
    }

    public void SetProperty(string name, string value)
    {
        _isAsking = true;
        _line.SetProperty(name, value);
    }

    public void Tell(SceneEvent what, int number = 0)
    {
        var content = new byte[sizeof(int)];
        BinaryPrimitives.WriteInt32LittleEndian(content, number);
        OpRaiseEvent((byte)what, content);
    }

    /// <param name="toPlayers">Everybody else when left out.</param>
    public void Tell(SceneEvent what, string text, IReadOnlyList<int> toPlayers = null) =>
        OpRaiseEvent((byte)what, Encoding.ASCII.GetBytes(text), toPlayers);

    public void OpRaiseEvent(byte eventCode, ReadOnlySpan<byte> message, IReadOnlyList<int> toPlayers = null)
    {
        if (IsOnline)
        {
            _line.RaiseEvent(eventCode, message.ToArray(), toPlayers?.ToArray());
        }
    }

    public void Miss(int playerId) => _line.Miss(playerId);

    /// <summary>Messages of a lockstep that hasn't begun here have waited for it.</summary>
    public void AddEventListener(OnEventReceived listener)
    {
        _listener = listener;
        _early.ForEach(message => listener(message.Code, message.Content, message.Sender));
        _early.Clear();
    }

    /// <summary>What was sent until now still arrives; nothing is heard any more.</summary>
    public void Disconnect()
    {
        IsOver = true;
        _line.Leave();
    }

    /// <summary>
    /// Hands out what has arrived. What comes at once in answer to it waits for the next time, or two could talk for ever.
    /// </summary>
    public void Poll()
    {
        for (var arrived = _inbox.Count; arrived > 0 && !IsHeld && !IsOver && _inbox.TryDequeue(out var happen); arrived--)
        {
            _isAnswered = true;
            happen();
        }
    }

    /// <summary>To be called by the line when it has ended by itself.</summary>
    public void LineLost() => _inbox.Enqueue(() =>
    {
        IsOver = true;
        Disconnected?.Invoke();
    });

    Task IRelayListener.RoomsChanged(RelayRoomInfo[] rooms, int list) => Keep(() =>
    {
        if (!_isAsking)
        {
            _lastList = list;
            RoomListUpdated?.Invoke(rooms);
        }
    });

    Task IRelayListener.RoomRefused() => Keep(() => _isAsking = false);

    Task IRelayListener.RoomChanged(RelayRoomState room) => Keep(() =>
    {
        _isAsking = false;
        Room = room;
        RoomPlayers = [.. room.Members.Select(member => new SimpleSyncPlayerInfo((byte)member.Id, $"{member.UserID}"))];
        RoomChanged?.Invoke();
    });

    Task IRelayListener.AudienceChanged(int[] watchers) => Keep(() => Room.Watchers = watchers);

    Task IRelayListener.EventRaised(byte code, byte[] content, int sender) => Keep(() =>
    {
        if (code <= SyncEvents.LAST_SCENE_CODE)
        {
            SceneEventRaised?.Invoke((SceneEvent)code, content, sender);
        }
        else if (_listener is not null)
        {
            _listener(code, content, sender);
        }
        else if (_early.Count < MostEarly)
        {
            _early.Add((code, content, sender));
        }
    });

    private Task Keep(Action happen)
    {
        _inbox.Enqueue(happen);
        return Task.CompletedTask;
    }
}
