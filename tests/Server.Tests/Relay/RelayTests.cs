using Quillmoor.Records;

namespace Quillmoor.Server.Tests;

public sealed class RelayTests
{
    private static readonly TimeSpan Moment = TimeSpan.FromSeconds(0.3);

    private readonly Relay _relay = new();

    [Fact]
    public void The_lobby_sends_its_rooms_on_entry_and_changes_later()
    {
        var ada = Enter(1);
        Assert.Equal(["rooms:"], ada.Take());
        var bea = Enter(2);
        bea.Make();
        Assert.Equal(["rooms:", "1 in 1"], bea.Take());
        _relay.Pass(Moment);
        _relay.Pass(Moment);
        Assert.Equal(["rooms: 2(1)"], ada.Take());

        // Players in a room receive no more room lists.
        Assert.Empty(bea.Take());
        bea.Seat.Leave();
        Assert.Equal(["rooms:"], Enter(3).Take());
    }

    [Fact]
    public void Simultaneous_searchers_meet_in_one_room_until_it_is_full()
    {
        var people = Enumerable.Range(1, 4).Select(Enter).ToArray();
        people[0].Make(places: 3);
        people[1].Make(places: 3);
        people[2].Make(places: 3);
        _relay.Pass(Moment);
        Assert.Equal(["rooms:", "refused", "rooms: 1(1)"], people[1].Take());
        people[1].Join(1, below: 3);
        _relay.Pass(Moment);
        Assert.Equal(["rooms:", "refused", "rooms: 1(1)", "rooms: 1(2)"], people[2].Take());
        people[2].Join(1, below: 3);
        Assert.Equal(["3 in 1 2 3"], people[2].Take());
        people[3].Make(places: 3);
        Assert.Equal("1 in 1", people[3].Take()[^1]);
    }

    [Theory]
    [InlineData(eBattleType.ARENA, false)]
    [InlineData(eBattleType.FREE_MULTI, true)]
    public void Only_the_arena_matches_players_by_rank(eBattleType type, bool meet)
    {
        var (ada, bea) = (Enter(1), Enter(2));
        ada.Make(type: type, rank: 1);
        bea.Make(type: type, rank: 2);
        Assert.Equal(meet ? "refused" : "1 in 1", bea.Take()[^1]);
    }

    /// <summary>Otherwise each would see a different battle, and nobody would win it.</summary>
    [Fact]
    public void Only_clients_of_the_same_version_meet()
    {
        var (ada, bea, cleo) = (Enter(1), Enter(2), Enter(3));
        ada.Make(version: 1);
        bea.Make(version: 2);
        cleo.Make(version: 1);
        Assert.Equal(("1 in 1", "refused"), (bea.Take()[^1], cleo.Take()[^1]));
    }

    [Fact]
    public void The_last_place_is_given_once_and_a_closed_room_admits_only_spectators()
    {
        var people = Enumerable.Range(1, 4).Select(Enter).ToArray();
        people[0].Make();
        people[1].Join(1, below: 2);
        people[2].Join(1, below: 2);
        _relay.Pass(Moment);
        Assert.Equal(["rooms:", "refused", "rooms: 1(2)"], people[2].Take());
        people[1].Seat.Leave();
        people[0].Seat.SetProperty(RoomProperties.ACCEPTANCE, "start");
        people[2].Join(1, below: 2);
        _relay.Pass(Moment);
        Assert.Equal(["refused", "rooms: 1(1)"], people[2].Take());
        people[3].Join(1, below: 0);
        Assert.Equal("3 in 1, watched by 3", people[3].Take()[^1]);
        people[3].Seat.SetProperty(RoomProperties.ACCEPTANCE, "open");
        people[2].Join(1, below: 3);
        _relay.Pass(Moment);
        Assert.Equal(["refused", "rooms: 1(1)"], people[2].Take());
    }

    [Fact]
    public void Friend_battles_admit_only_invited_players_and_friends_as_spectators()
    {
        var owner = Enter(1, friends: [2, 5]);
        owner.Make(places: 4, eBattleType.FRIEND_MULTI);
        var stranger = Enter(4, friends: []);
        var friendsFriend = Enter(3, friends: [2]);
        friendsFriend.Join(1, below: 4);
        _relay.Pass(Moment);
        Assert.Equal(["rooms:", "refused", "rooms:"], friendsFriend.Take());

        var forgotten = Enter(5, friends: [1], challenger: 2);
        forgotten.Join(1, below: 4);
        _relay.Pass(Moment);
        Assert.Equal(["rooms: 1(1)", "refused", "rooms: 1(1)"], forgotten.Take());

        var friend = Enter(2, friends: [1, 3], challenger: 1);
        friend.Join(1, below: 4);
        Assert.Equal(["rooms: 1(1)", "2 in 1 2"], friend.Take());
        friendsFriend.Join(1, below: 4);
        owner.Seat.SetProperty(RoomProperties.ACCEPTANCE, "start");
        _relay.Pass(Moment);
        friendsFriend.Join(1, below: 0);
        stranger.Join(1, below: 0);
        Assert.Equal(["refused", "rooms: 1(2)", "3 in 1 2, watched by 3"], friendsFriend.Take());
        _relay.Pass(Moment);
        Assert.Equal(["refused", "rooms:"], stranger.Take()[^2..]);
    }

    /// <summary>The room is briefly open, and a player who joined it would keep the first one waiting.</summary>
    [Fact]
    public void Nobody_can_join_a_battle_with_the_computer()
    {
        var (ada, bea) = (Enter(1), Enter(2));
        ada.Make(isAlone: true);
        bea.Join(1, below: 2);
        Assert.Equal("refused", bea.Take()[^1]);
        bea.Make();
        Assert.Equal("1 in 1", bea.Take()[^1]);
    }

    [Fact]
    public void A_room_that_is_filling_admits_no_extra_people()
    {
        var people = Enumerable.Range(1, 3).Select(Enter).ToArray();
        people[0].Make();
        people[1].Join(1, below: 0);
        _relay.Pass(Moment);
        Assert.Equal(["rooms:", "refused", "rooms: 1(1)"], people[1].Take());
        people[1].Join(1, below: 2);
        people[2].Join(1, below: 9);
        Assert.Equal("refused", people[2].Take()[^1]);
    }

    /// <summary>Otherwise those who search again would find each other there once more.</summary>
    [Fact]
    public void A_room_that_its_owner_has_left_admits_nobody()
    {
        var people = Enumerable.Range(1, 3).Select(Enter).ToArray();
        people[0].Make(places: 4);
        people[1].Join(1, below: 4);
        people[0].Seat.Leave();
        people[2].Join(1, below: 4);
        Assert.Equal("refused", people[2].Take()[^1]);
    }

    [Fact]
    public void Messages_reach_their_recipients_in_order_under_the_senders_number()
    {
        var people = Enumerable.Range(1, 3).Select(Enter).ToArray();
        people[0].Make(places: 3);
        people[1].Join(1, below: 3);
        people[2].Join(1, below: 3);
        Array.ForEach(people, person => person.Take());
        people[1].Seat.RaiseEvent(100, [7], null);
        people[1].Seat.RaiseEvent(101, [8], [3, 99]);
        people[1].Seat.RaiseEvent(102, [9], []);
        Assert.Equal(["100 from 2: 7"], people[0].Take());
        Assert.Empty(people[1].Take());
        Assert.Equal(["100 from 2: 7", "101 from 2: 8"], people[2].Take());
    }

    [Fact]
    public void A_spectator_can_only_ask_the_leader_for_the_record()
    {
        var people = Enumerable.Range(1, 4).Select(Enter).ToArray();
        Begin(people[0], people[1]);
        people[2].Join(1, below: 0);
        people[3].Join(1, below: 0);
        Array.ForEach(people, person => person.Take());
        foreach (var code in new byte[] { 10, 18, RelayTerms.RecordPlease, 100, 150, RelayTerms.RecordPlease })
        {
            people[2].Seat.RaiseEvent(code, new byte[1000], null);
        }

        Assert.Equal(["watched by 3 4", "33 from 3: 0"], people[0].Take());
        Assert.Empty(people[1].Take());

        // Spectators get the record only once, and only on request.
        people[1].Seat.RaiseEvent(34, [7], [3]);
        people[0].Seat.RaiseEvent(34, [8], [3]);
        people[0].Seat.RaiseEvent(34, [9], [3]);
        people[0].Seat.RaiseEvent(34, [9], [4]);
        Assert.Equal(["34 from 1: 8"], people[2].Take());
        Assert.Empty(people[3].Take());

        // A new leader can be asked again.
        people[0].Seat.Leave();
        people[2].Seat.RaiseEvent(RelayTerms.RecordPlease, [0], null);
        Assert.Equal(["2 in 2, watched by 3 4", "watched by 3 4", "33 from 3: 0"], people[1].Take());
    }

    [Fact]
    public void A_crowd_of_spectators_costs_the_others_only_one_message()
    {
        var people = Enumerable.Range(1, 103).Select(Enter).ToArray();
        Begin(people[0], people[1]);
        Array.ForEach(people, person => person.Take());
        foreach (var watcher in people[3..])
        {
            watcher.Join(1, below: 0);
            people[2].Join(99, below: 2);
        }

        Assert.All(people[2].Take(), answer => Assert.Equal("refused", answer));
        _relay.Pass(Moment);
        _relay.Pass(Moment);
        Assert.Equal($"watched by {string.Join(' ', Enumerable.Range(3, 100))}", Assert.Single(people[0].Take()));
        Assert.Equal("rooms: 1(2)", Assert.Single(people[2].Take()));
    }

    /// <summary>The limit is what the connection of a receiving player can take.</summary>
    [Fact]
    public void A_flooding_client_is_removed_before_it_harms_any()
    {
        var people = Enumerable.Range(1, 4).Select(Enter).ToArray();
        Begin(people);
        people[3].Take();
        foreach (var loud in people[..3])
        {
            for (var i = 0; i < 100; i++)
            {
                loud.Seat.RaiseEvent(10, new byte[30_000], null);
            }

            Assert.Equal("put out", loud.Take()[^1]);
        }

        Assert.InRange(people[3].Take().Count(message => message.StartsWith("10 from")) * 30_000, 1, RelayTerms.LongestEvent);
    }

    [Fact]
    public void Broadcasts_reach_all_including_the_sender_in_one_order()
    {
        var people = Enumerable.Range(1, 2).Select(Enter).ToArray();
        Begin(people);
        Array.ForEach(people, person => person.Take());
        people[0].Seat.RaiseEvent(100, [1], [RelayTerms.Everybody]);
        people[1].Seat.RaiseEvent(100, [2], [RelayTerms.Everybody]);
        Assert.All(people, person => Assert.Equal(["100 from 1: 1", "100 from 2: 2"], person.Take()));
    }

    [Fact]
    public void Nobody_can_create_anothers_room_or_be_connected_twice()
    {
        var ada = Enter(1);
        ada.Seat.CreateRoom(Person.RoomOf(2), [], 0);
        _relay.Pass(Moment);
        Assert.Equal(["rooms:", "refused", "rooms:"], ada.Take());
        ada.Make();
        ada.Take();
        var again = Enter(1);
        Assert.Equal(["put out"], ada.Take());
        Assert.Equal(["rooms:"], again.Take());
        ada.Make();
        ada.Seat.RaiseEvent(100, [1], null);
        _relay.Pass(Moment);
        Assert.Equal(["rooms:"], again.Take());
    }

    [Theory]
    [InlineData(eBattleType.ARENA, 3, false)]
    [InlineData(eBattleType.ARENA, 2, true)]
    [InlineData(eBattleType.TOURNAMENT, 3, true)]
    public void Strangers_watch_competitions_only(eBattleType type, int friend, bool isLetIn)
    {
        var owner = Enter(1, friends: []);
        owner.Make(type: type);
        Enter(2, friends: []).Join(1, below: 2);
        owner.Seat.SetProperty(RoomProperties.ACCEPTANCE, "start");
        var watcher = Enter(4, friends: [friend]);
        watcher.Join(1, below: 0);
        Assert.Equal(isLetIn ? ["rooms: 1(2)", "3 in 1 2, watched by 3"] : ["rooms:", "refused"], watcher.Take());
    }

    private static void Begin(params Person[] fighters)
    {
        fighters[0].Make(places: fighters.Length, eBattleType.TOURNAMENT);
        foreach (var other in fighters.Skip(1))
        {
            other.Join(1, below: fighters.Length);
        }

        fighters[0].Seat.SetProperty(RoomProperties.ACCEPTANCE, "start");
    }

    /// <summary>
    /// A player who waits for another sends nothing but this complaint. The other can't use it to have the waiting player removed.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Only_silent_players_can_be_reported(bool hasCheated)
    {
        var (waiting, silent) = (Enter(1), Enter(2));
        waiting.Make();
        silent.Join(1, below: 2);
        for (var second = 0; second < 11; second++)
        {
            _relay.Pass(TimeSpan.FromSeconds(1));
            waiting.Seat.Miss(2);
        }

        _relay.Pass(TimeSpan.FromSeconds(1));
        if (hasCheated)
        {
            silent.Seat.Miss(1);
        }

        waiting.Seat.Miss(2);
        Assert.Equal(hasCheated ? "1 in 1 2" : "1 in 1", waiting.Take()[^1]);
        Assert.Equal(hasCheated ? "2 in 1 2" : "put out", silent.Take()[^1]);
    }

    /// <summary>On a slow computer, a player who waits for another is silent for longer than usual, too.</summary>
    [Fact]
    public void Only_those_who_hold_up_the_others_are_removed_for_many_pauses()
    {
        var (slow, resting, other) = (Enter(1), Enter(2), Enter(3));
        Person[] all = [slow, resting, other];
        Begin(all);
        Array.ForEach(all, person => person.Seat.RaiseEvent(100, [1], null));
        for (var pause = 0; pause < 4; pause++)
        {
            for (var complaint = 0; complaint < 5; complaint++)
            {
                _relay.Pass(TimeSpan.FromSeconds(2));
                slow.Seat.Miss(2);
                other.Seat.Miss(2);
            }

            resting.Seat.RaiseEvent(100, [1], null);
        }

        other.Seat.Miss(1);
        Assert.Equal([false, true, false], all.Select(person => person.Take().Contains("put out")));
    }

    private Person Enter(int user) => Enter(user, circle: null);

    /// <param name="challenger">The friend who has challenged the player to a battle.</param>
    private Person Enter(int user, int[] friends, int challenger = 0) =>
        Enter(user, new RelayCircle(friends, new Dictionary<int, int> { [Person.Challenge] = challenger }));

    private Person Enter(int user, RelayCircle? circle)
    {
        var person = new Person();
        person.Seat = _relay.Enter(new RelayMember { UserID = user }, person, () => person.Hear("put out"), circle);
        return person;
    }

    /// <summary>Records what it is told.</summary>
    private sealed class Person : IRelayListener
    {
        public const int Challenge = 7;

        private readonly List<string> _heard = [];
        private int _list;

        public RelaySeat Seat { get; set; } = null!;

        public static string RoomOf(int user) => $"20260520120000_{user:D8}";

        public void Make(int places = 2, eBattleType type = eBattleType.ARENA, int rank = 1, int version = 1, bool isAlone = false) => Seat.CreateRoom(
            RoomOf(Seat.Who.UserID),
            new()
            {
                [RoomProperties.ACCEPTANCE] = RoomProperties.OPEN, [RoomProperties.MAX_PLAYER_NUM] = $"{places}",
                [RoomProperties.BATTLE_TYPE] = $"{type:D}",
                [RoomProperties.ARENA_RANK] = $"{rank}",
                [RoomProperties.BATTLE_VERSION] = $"{version}",
                [RoomProperties.SINGLE_PLAY] = isAlone ? "1" : "0",
                [RoomProperties.GENERAL_ID] = $"{Challenge}"
            },
            _list);

        public void Join(int owner, int below) => Seat.JoinRoom(RoomOf(owner), below);

        public string[] Take()
        {
            var heard = _heard.ToArray();
            _heard.Clear();
            return heard;
        }

        public Task RoomsChanged(RelayRoomInfo[] rooms, int list)
        {
            _list = list;
            return Hear($"rooms: {string.Join(" ", rooms.Select(room => $"{room.Properties[RoomProperties.OWNER_ID]}({room.Members})"))}".TrimEnd());
        }

        public Task RoomRefused() => Hear("refused");

        public Task RoomChanged(RelayRoomState room) => Hear(
            $"{room.OwnId} in {string.Join(" ", room.Members.Select(member => member.Id))}"
            + (room.Watchers.Length == 0 ? "" : $", watched by {string.Join(" ", room.Watchers)}"));

        public Task AudienceChanged(int[] watchers) => Hear($"watched by {string.Join(" ", watchers)}".TrimEnd());

        public Task EventRaised(byte code, byte[] content, int sender) => Hear($"{code} from {sender}: {content[0]}");

        public Task Hear(string what)
        {
            _heard.Add(what);
            return Task.CompletedTask;
        }
    }
}
