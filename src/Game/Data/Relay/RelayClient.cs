using System.Buffers.Binary;
using System.Collections.Concurrent;
using System.Diagnostics;
using System.Text;
using Quillmoor.Battle;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// The game's client of the relay, from one connection to its end. The relay's messages arrive on other threads, and are queued until the
/// main thread polls them.
/// </summary>
public sealed class RelayClient : ICommunicator, IRelayListener
{
    /// <summary>More than a minute of a battle with four players.</summary>
    private const int MostEarly = 8192;

    private readonly ConcurrentQueue<Action> _inbox = new();
    private readonly List<(byte Code, byte[] Content, int Sender)> _early = [];
    private readonly IRelay _line;

    private OnEventReceived? _listener;
    private bool _isAnswered;
    private int _lastList;

    /// <summary>Room lists from before the last request are out of date.</summary>
    private bool _isAsking;

    /// <summary>When the last heartbeat was sent.</summary>
    private long _lastBeat;

    /// <param name="open">Opens the connection over which this client receives the relay's messages.</param>
    public RelayClient(Func<RelayClient, IRelay> open) => _line = open(this);

    public event Action<RelayRoomInfo[]> RoomListUpdated;

    /// <summary>Raised when the client has entered a room, a player has come or left, or a property has changed.</summary>
    public event Action RoomChanged;

    public event Action Disconnected;

    /// <summary>
    /// Messages that others send with <see cref="Tell(SceneEvent, int)"/>. The lockstep's messages go to its own listener.
    /// </summary>
    public event OnSceneEvent SceneEventRaised;

    /// <summary>Holds back all messages while a scene loads.</summary>
    public bool IsHeld { get; set; }

    /// <summary>Whether the connection is lost, or this client has left.</summary>
    public bool IsOver { get; private set; }

    /// <summary>Whether the relay is connected and has answered everything.</summary>
    public bool IsHeard => !AwaitsAnswer && !IsOver;

    /// <summary>
    /// Whether the relay hasn't greeted this client yet, or not answered its last request. Leaving now might desert another player in a
    /// room that was just entered.
    /// </summary>
    public bool AwaitsAnswer => !_isAnswered || _isAsking;

    /// <summary>Null in the lobby.</summary>
    public RelayRoomState? Room { get; private set; }

    public bool IsOnline => Room is not null && !IsOver;

    /// <summary>The number of the player who leads the room; null when only spectators are left.</summary>
    public int? Leader => Room?.Members.FirstOrDefault()?.Id;

    public bool IsMaster => Leader is { } leader && leader == PlayerId;

    public int PlayerId => Room?.OwnId ?? 0;

    public int RoundTripTime { get; private set; }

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

    /// <param name="toPlayers">Everybody else if omitted.</param>
    public void Tell(SceneEvent what, string text, IReadOnlyList<int>? toPlayers = null) =>
        OpRaiseEvent((byte)what, Encoding.ASCII.GetBytes(text), toPlayers);

    public void OpRaiseEvent(byte eventCode, ReadOnlySpan<byte> message, IReadOnlyList<int>? toPlayers = null)
    {
        if (!IsOnline)
        {
            return;
        }

        var isBeat = eventCode == SyncEvents.CHECKSUM_CODE;
        if (isBeat)
        {
            // It also comes back here, which measures the connection.
            _lastBeat = Stopwatch.GetTimestamp();
        }

        _line.RaiseEvent(eventCode, message.ToArray(), isBeat ? [RelayTerms.Everybody] : toPlayers?.ToArray());
    }

    public void Miss(int playerId) => _line.Miss(playerId);

    /// <summary>Messages for a lockstep that hadn't started here yet were kept, and are delivered now.</summary>
    public void AddEventListener(OnEventReceived listener)
    {
        _listener = listener;
        _early.ForEach(message => listener(message.Code, message.Content, message.Sender));
        _early.Clear();
    }

    /// <summary>Messages sent so far still arrive; none are received any more.</summary>
    public void Disconnect()
    {
        IsOver = true;
        _line.Leave();
    }

    public void LeaveRoom()
    {
        _line.Leave();
        LineLost();
    }

    /// <summary>
    /// Delivers what has arrived. Messages that arrive during the delivery wait for the next call, or two clients could go on forever.
    /// </summary>
    public void Poll()
    {
        for (var arrived = _inbox.Count; arrived > 0 && !IsHeld && !IsOver && _inbox.TryDequeue(out var happen); arrived--)
        {
            _isAnswered = true;
            happen();
        }
    }

    /// <summary>Called by the connection when it was lost.</summary>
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

        // All clients number the players in this order, and another server's relay may list them in any.
        Array.Sort(room.Members, static (one, other) => one.Id.CompareTo(other.Id));
        Room = room;
        RoomPlayers = [.. room.Members.Select(member => new SimpleSyncPlayerInfo((byte)member.Id, $"{member.UserID}"))];
        RoomChanged?.Invoke();
    });

    Task IRelayListener.AudienceChanged(int[] watchers) => Keep(() => Room?.Watchers = watchers);

    Task IRelayListener.EventRaised(byte code, byte[] content, int sender) => Keep(() =>
    {
        if (code == SyncEvents.CHECKSUM_CODE && sender == PlayerId)
        {
            RoundTripTime = (int)Stopwatch.GetElapsedTime(_lastBeat).TotalMilliseconds;
        }
        else if (code <= SyncEvents.LAST_SCENE_CODE)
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
