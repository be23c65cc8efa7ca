using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>
/// Connects the players of a battle: a lobby with rooms in memory, and messages from each member of a room to the others. It is independent
/// of the battle's rules and of the network. Operations run one at a time, so that all clients receive everything in the same order.
/// </summary>
public sealed class Relay
{
    private const int MostProperties = 16;
    private const int LongestText = 24;
    private const int MostPastRooms = 5000;

    /// <summary>
    /// Clients send constantly while fighting, and every second while the battle waits for them. A player whose connection was lost for ten
    /// seconds returns to the same battle.
    /// </summary>
    private static readonly TimeSpan LongestSilence = TimeSpan.FromSeconds(12);

    /// <summary>
    /// How long a player may be silent in a whole battle. Otherwise a game that stands still again and again would hold up the others.
    /// </summary>
    private static readonly TimeSpan MostSilence = TimeSpan.FromSeconds(30);

    /// <summary>Longer than a waiting client is silent.</summary>
    private static readonly TimeSpan ShortestSilence = TimeSpan.FromSeconds(1.5);

    private static readonly TimeSpan BetweenNews = TimeSpan.FromSeconds(0.3);

    /// <summary>Whoever hasn't reached the server again by then gives up the search.</summary>
    private static readonly TimeSpan LongestWayBack = TimeSpan.FromSeconds(25);

    /// <summary>From a call to battle to the room for it, on a slow computer.</summary>
    private static readonly TimeSpan LongestWay = TimeSpan.FromSeconds(60);

    private readonly Lock _turn = new();
    private readonly OrderedDictionary<string, RelayRoom> _rooms = [];

    /// <summary>The rooms that everybody has left, oldest first: who left a battle may only be asked when they return.</summary>
    private readonly OrderedDictionary<string, RelayRoom> _pastRooms = [];

    /// <summary>All connected players, by user ID.</summary>
    private readonly Dictionary<int, RelaySeat> _seats = [];

    /// <summary>The calls to battle of those who don't wait for friends yet, or have just stopped, by user ID; and when they end.</summary>
    private readonly Dictionary<int, (int Call, TimeSpan End, bool HasLeft)> _lonelyCalls = [];

    /// <summary>The number of rooms ever created, which also numbers the room lists.</summary>
    private int _roomsMade;

    private bool _hasNews;

    /// <summary>
    /// The relay's running time. It stands still while the server itself is held up, so that no player counts as silent because of that.
    /// </summary>
    private TimeSpan _now;

    private TimeSpan _nextNews = BetweenNews;

    /// <summary>Returns a player's friends and challenges.</summary>
    public Func<int, RelayCircle> CircleOf { get; set; } = _ => new RelayCircle([], new Dictionary<int, int>());

    /// <summary>Called with the room and the player when a player sends their first message of a battle itself.</summary>
    public Func<string, int, Task> Began { get; set; } = (_, _) => Task.CompletedTask;

    /// <summary>Called with a player and their call to battle when they don't wait for friends any more, or never came to do so.</summary>
    public Func<int, int, Task> CallEnded { get; set; } = (_, _) => Task.CompletedTask;

    /// <summary>Lets a player into the lobby. A second connection of the same player replaces the first.</summary>
    /// <param name="putOut">Called when the relay removes the player: after a new connection, too many messages or a long silence.</param>
    /// <param name="circle">Null for a player who knows everybody.</param>
    public RelaySeat Enter(RelayMember who, IRelayListener listener, Action? putOut = null, RelayCircle? circle = null)
    {
        lock (_turn)
        {
            if (_seats.TryGetValue(who.UserID, out var earlier))
            {
                PutOut(earlier);
            }

            var seat = new RelaySeat(this, who, listener, putOut, circle) { LastHeard = _now };
            _seats.Add(who.UserID, seat);
            TellRooms(seat);
            return seat;
        }
    }

    /// <summary>Whether a player searches, fights or watches.</summary>
    public bool IsHere(int userID)
    {
        lock (_turn)
        {
            return _seats.ContainsKey(userID);
        }
    }

    public bool IsIn(string room, int userID)
    {
        lock (_turn)
        {
            return _seats.GetValueOrDefault(userID)?.Room?.Name == room;
        }
    }

    /// <summary>Whether a player is in that room as a fighter, not as a spectator.</summary>
    public bool IsFightingIn(string room, int userID)
    {
        lock (_turn)
        {
            return _seats.GetValueOrDefault(userID) is { IsWatching: false } seat && seat.Room?.Name == room;
        }
    }

    /// <summary>Whether a player is fighting in that room and has sent something recently.</summary>
    public bool IsHeardIn(string room, int userID)
    {
        lock (_turn)
        {
            return IsFightingIn(room, userID) && !IsSilent(_seats[userID]);
        }
    }

    /// <summary>Whether a player waits for the friends called to a battle, or is on the way to the room for it.</summary>
    public bool AwaitsFriends(int userID, int call)
    {
        lock (_turn)
        {
            return (_seats.GetValueOrDefault(userID)?.Room is { IsOpen: true } room && room.Call == call)
                || (_lonelyCalls.TryGetValue(userID, out var lonely) && lonely.Call == call && !lonely.HasLeft);
        }
    }

    /// <summary>Call when a player has called friends to a battle, and goes to the room for it.</summary>
    public void Expect(int userID, int call)
    {
        lock (_turn)
        {
            _lonelyCalls[userID] = (call, _now + LongestWay, HasLeft: false);
        }
    }

    /// <summary>Whether a player has fought in that room. False if the relay doesn't know the room.</summary>
    public bool HasBegun(string room, int userID)
    {
        lock (_turn)
        {
            return Recall(room)?.HasBegun(userID) == true;
        }
    }

    /// <summary>
    /// Whether a player had left the battle when the other one, who has left it as well, was still there. They may have lost the server at
    /// the same time, so the other must have been heard for as long as a player may be silent.
    /// </summary>
    public bool HasLeftFirst(string room, int userID, int otherID)
    {
        lock (_turn)
        {
            return Recall(room)?.TimeWithout(userID, otherID) >= LongestSilence;
        }
    }

    /// <summary>
    /// Must be called continuously. A few times per second the lobby receives the changed rooms, and rooms their new spectators: however
    /// many players come, go and ask, it costs the others no more than that.
    /// </summary>
    /// <param name="time">Since the last call.</param>
    public void Pass(TimeSpan time)
    {
        KeyValuePair<int, (int Call, TimeSpan End, bool HasLeft)>[] ended;
        lock (_turn)
        {
            _now += time;
            if (_now >= _nextNews)
            {
                _nextNews = _now + BetweenNews;
                TellNews();
            }

            ended = [.. _lonelyCalls.Where(lonely => _now >= lonely.Value.End)];
            Array.ForEach(ended, lonely => _lonelyCalls.Remove(lonely.Key));
        }

        foreach (var (player, lonely) in ended)
        {
            _ = CallEnded(player, lonely.Call);
        }
    }

    internal Task CreateRoom(RelaySeat seat, string name, Dictionary<string, string> properties, int seenList)
    {
        lock (_turn)
        {
            if (!IsInLobby(seat) || !IsOwnName(name, seat.Who.UserID) || _rooms.ContainsKey(name)
                || properties.Count > MostProperties || !properties.All(IsShort)
                || _rooms.Values.Any(room => room.Number > seenList && room.WaitsForSame(properties)))
            {
                return Refuse(seat);
            }

            var room = new RelayRoom(name, ++_roomsMade, new(properties) { [RoomProperties.OWNER_ID] = $"{seat.Who.UserID}" });
            _rooms.Add(name, room);
            room.Enter(seat);
            _hasNews = true;
            if (_lonelyCalls.GetValueOrDefault(seat.Who.UserID).Call == room.Call)
            {
                _lonelyCalls.Remove(seat.Who.UserID);
            }

            return Task.CompletedTask;
        }
    }

    internal Task JoinRoom(RelaySeat seat, string name, int below)
    {
        lock (_turn)
        {
            if (!IsInLobby(seat) || !_rooms.TryGetValue(name, out var room) || !room.HasPlace(below)
                || !(below > 0 ? room.MayPlay(seat) : room.MayWatch(seat)))
            {
                return Refuse(seat);
            }

            seat.IsWatching = below == 0;
            room.Enter(seat);
            _hasNews = true;
            return Task.CompletedTask;
        }
    }

    internal Task SetProperty(RelaySeat seat, string name, string value)
    {
        lock (_turn)
        {
            // All other properties, such as the owner, are fixed when the room is created. Spectators can't change anything.
            if (name == RoomProperties.ACCEPTANCE && seat.Room is { } room && room.IsLedBy(seat))
            {
                room.Accept(value);
                _hasNews = true;
            }

            return Task.CompletedTask;
        }
    }

    internal Task RaiseEvent(RelaySeat seat, byte code, byte[] content, int[]? receivers)
    {
        string? begun;
        lock (_turn)
        {
            Hear(seat);
            if (seat.Room is not { } room)
            {
                return Task.CompletedTask;
            }

            begun = code > RelayTerms.LastSceneEvent && room.Begin(seat) ? room.Name : null;
            if (!room.RaiseEvent(seat, code, content, receivers, _now))
            {
                PutOut(seat);
            }
        }

        return begun is null ? Task.CompletedTask : Began(begun, seat.Who.UserID);
    }

    internal Task Miss(RelaySeat seat, int member)
    {
        lock (_turn)
        {
            Hear(seat);
            if (!seat.IsWatching && seat.Room?.FindFighter(member) is { } missed && missed != seat)
            {
                missed.IsMissed = true;
                if (IsSilent(missed) || missed.Silence + SilenceOf(missed) >= MostSilence)
                {
                    PutOut(missed);
                }
            }

            return Task.CompletedTask;
        }
    }

    internal Task Leave(RelaySeat seat)
    {
        lock (_turn)
        {
            Remove(seat);
            return Task.CompletedTask;
        }
    }

    private RelayRoom? Recall(string room) => _rooms.GetValueOrDefault(room) ?? _pastRooms.GetValueOrDefault(room);

    private void Hear(RelaySeat seat)
    {
        // Silence counts only while others wait for the player: a slow computer that waits itself is silent, too.
        seat.Silence += seat.IsMissed ? SilenceOf(seat) : TimeSpan.Zero;
        seat.IsMissed = false;
        seat.LastHeard = _now;
    }

    /// <summary>How long a fighter has been silent now; zero if that is usual.</summary>
    private TimeSpan SilenceOf(RelaySeat seat) =>
        _now - seat.LastHeard is var silence && silence >= ShortestSilence && seat.Room?.HasBegun(seat.Who.UserID) == true ? silence : TimeSpan.Zero;

    private bool IsSilent(RelaySeat seat) => _now - seat.LastHeard >= LongestSilence;

    private void PutOut(RelaySeat seat)
    {
        Remove(seat);
        seat.PutOut?.Invoke();
    }

    private void Remove(RelaySeat seat)
    {
        if (_seats.GetValueOrDefault(seat.Who.UserID) == seat)
        {
            _seats.Remove(seat.Who.UserID);
        }

        if (seat.Room is { } room)
        {
            if (room is { IsOpen: true, Call: > 0 } && room.IsLedBy(seat))
            {
                _lonelyCalls[seat.Who.UserID] = (room.Call, _now + LongestWayBack, HasLeft: true);
            }

            room.Leave(seat);
            _hasNews = true;
            if (room.IsEmpty)
            {
                _rooms.Remove(room.Name);
                _pastRooms.Remove(room.Name);
                _pastRooms.Add(room.Name, room);
                if (_pastRooms.Count > MostPastRooms)
                {
                    _pastRooms.RemoveAt(0);
                }
            }
        }
    }

    private bool IsInLobby(RelaySeat seat) => seat.Room is null && _seats.GetValueOrDefault(seat.Who.UserID) == seat;

    /// <summary>The current rooms are sent with the next news.</summary>
    private Task Refuse(RelaySeat seat)
    {
        if (IsInLobby(seat))
        {
            seat.IsRefused = true;
            seat.Listener.RoomRefused();
        }

        return Task.CompletedTask;
    }

    private void TellNews()
    {
        TellRooms([.. _seats.Values.Where(seat => seat.Room is null && (_hasNews || seat.IsRefused))]);
        _hasNews = false;
        foreach (var room in _rooms.Values)
        {
            room.TellAudience();
        }
    }

    /// <summary>Sends each player the rooms that are visible to them.</summary>
    private void TellRooms(params RelaySeat[] seats)
    {
        if (seats.Length == 0)
        {
            return;
        }

        var rooms = _rooms.Values.Select(room => (Room: room, Info: room.Describe())).ToArray();
        foreach (var seat in seats)
        {
            seat.IsRefused = false;
            seat.Listener.RoomsChanged(
                [.. rooms.Where(entry => entry.Room.IsShownTo(seat)).Select(entry => entry.Info)], _roomsMade);
        }
    }

    /// <summary>Room names consist of the creation time and the owner.</summary>
    private static bool IsOwnName(string name, int userID) =>
        BattleStore.IsRoomName(name) && name.EndsWith($"_{userID:D8}", StringComparison.Ordinal);

    private static bool IsShort(KeyValuePair<string, string> property) =>
        property is { Key.Length: <= LongestText, Value.Length: <= LongestText };
}
