using System.Globalization;
using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>The players and spectators of a battle, and the room's properties.</summary>
/// <param name="number">Consecutive number of the room.</param>
internal sealed class RelayRoom(string name, int number, Dictionary<string, string> properties)
{
    private const string Alone = "1";

    /// <summary>A member's ID is sent as one byte.</summary>
    private const int HighestId = byte.MaxValue;

    private readonly eBattleType _type = (eBattleType)NumberIn(properties, RoomProperties.BATTLE_TYPE);

    private readonly List<RelaySeat> _fighters = [];
    private readonly List<RelaySeat> _watchers = [];

    /// <summary>When the fighters who have left were last heard, by user ID.</summary>
    private readonly Dictionary<int, TimeSpan> _left = [];

    /// <summary>User IDs of those who have come so far that they fight.</summary>
    private readonly HashSet<int> _begun = [];

    private int _lastId;
    private bool _hasNewAudience;

    public string Name => name;

    public int Number => number;

    /// <summary>Without fighters there is nothing left to watch.</summary>
    public bool IsEmpty => _fighters.Count == 0;

    public bool IsOpen => properties.GetValueOrDefault(RoomProperties.ACCEPTANCE) == RoomProperties.OPEN;

    /// <summary>The number of fighters: one against the computer; unlimited if the room doesn't specify it.</summary>
    private int Places => properties.GetValueOrDefault(RoomProperties.SINGLE_PLAY) == Alone ? 1
        : int.TryParse(properties.GetValueOrDefault(RoomProperties.MAX_PLAYER_NUM), out var places) ? places
        : int.MaxValue;

    private int[] Watchers => [.. _watchers.Select(seat => seat.Id)];

    /// <param name="below">Players need an open room with fewer members than this; 0 for spectators, who need a closed one.</param>
    public bool HasPlace(int below) => _lastId < HighestId && (below == 0 ? !IsOpen : IsOpen && _fighters.Count < Math.Min(below, Places));

    public bool IsShownTo(RelaySeat seat) => (IsOpen && MayPlay(seat)) || MayWatch(seat);

    /// <summary>Only players whom the owner has challenged can join a battle among friends.</summary>
    public bool MayPlay(RelaySeat seat) => !_type.IsFriendBattle()
        || seat.IsCalledBy(NumberIn(properties, RoomProperties.OWNER_ID), NumberIn(properties, RoomProperties.GENERAL_ID));

    /// <summary>The owner's call to battle that friends follow into this room; 0 if there is none.</summary>
    public int Call => _type.IsFriendBattle() ? NumberIn(properties, RoomProperties.GENERAL_ID) : 0;

    /// <summary>Competitions can be watched by everybody, other battles by the players' friends.</summary>
    public bool MayWatch(RelaySeat seat) => _type == eBattleType.TOURNAMENT || _fighters.Exists(fighter => seat.Knows(fighter.Who.UserID));

    /// <summary>Whether this room has a place in the same battle that another room would be created for.</summary>
    public bool WaitsForSame(Dictionary<string, string> others) =>
        int.TryParse(others.GetValueOrDefault(RoomProperties.MAX_PLAYER_NUM), out var places) && places > 0 && HasPlace(below: places)
        && others.GetValueOrDefault(RoomProperties.SINGLE_PLAY) != Alone
        && RoomProperties.AreSameBattle(properties, others);

    public bool IsLedBy(RelaySeat seat) => _fighters.FirstOrDefault() == seat;

    public RelaySeat? FindFighter(int id) => _fighters.Find(seat => seat.Id == id);

    public void Enter(RelaySeat seat)
    {
        seat.Id = ++_lastId;
        seat.Room = this;
        if (seat.IsWatching)
        {
            _watchers.Add(seat);
            _hasNewAudience = true;
            TellState(seat);
        }
        else
        {
            _fighters.Add(seat);
            TellState();
        }
    }

    public void Leave(RelaySeat seat)
    {
        seat.Room = null;
        if (_watchers.Remove(seat))
        {
            _hasNewAudience = true;
        }
        else
        {
            _fighters.Remove(seat);
            _left[seat.Who.UserID] = seat.LastHeard;
            if (IsOpen && seat.Who.UserID == NumberIn(properties, RoomProperties.OWNER_ID))
            {
                // Battles only begin in a room whose owner is there, so the others have to search again.
                properties[RoomProperties.ACCEPTANCE] = RoomProperties.CLOSE;
            }

            TellState();
        }
    }

    public bool HasBegun(int userID) => _begun.Contains(userID);

    /// <summary>False for spectators and those who already fight.</summary>
    public bool Begin(RelaySeat seat) => !seat.IsWatching && _begun.Add(seat.Who.UserID);

    /// <summary>How long a fighter was still heard after another had left; negative if it was the other way round.</summary>
    public TimeSpan? TimeWithout(int leftID, int stayedID) =>
        _left.TryGetValue(leftID, out var left) && _left.TryGetValue(stayedID, out var stayed) ? stayed - left : null;

    /// <summary>
    /// A closed room doesn't open again. A player who has waited long enough closes it before leaving; if another has entered at the same
    /// moment, it stays open and their battle begins.
    /// </summary>
    public void Accept(string acceptance)
    {
        if (IsOpen && acceptance == RoomProperties.CLOSE && _fighters.Count > 1)
        {
            return;
        }

        var stages = RoomProperties.ACCEPTANCE_TYPE;
        if (Array.IndexOf(stages, acceptance) > Array.IndexOf(stages, properties.GetValueOrDefault(RoomProperties.ACCEPTANCE)))
        {
            properties[RoomProperties.ACCEPTANCE] = acceptance;
            TellState();
        }
    }

    /// <summary>Spectators come and go in crowds, so the others are only told now and then.</summary>
    public void TellAudience()
    {
        if (_hasNewAudience)
        {
            _hasNewAudience = false;
            var watchers = Watchers;
            _fighters.ForEach(seat => seat.Listener.AudienceChanged(watchers));
            _watchers.ForEach(seat => seat.Listener.AudienceChanged(watchers));
        }
    }

    /// <summary>False when a player sends more than the others' connections can take.</summary>
    public bool RaiseEvent(RelaySeat sender, byte code, byte[] content, int[]? receivers, TimeSpan now)
    {
        if (sender.IsWatching)
        {
            AskForRecord(sender, code);
            return true;
        }

        if (receivers is [var visitor] && _watchers.Find(seat => seat.Id == visitor) is { } watcher)
        {
            TellRecord(sender, watcher, code, content);
            return true;
        }

        if (!sender.MaySay(content.Length, now))
        {
            return false;
        }

        Tell(_fighters);
        Tell(_watchers);
        return true;

        void Tell(List<RelaySeat> seats)
        {
            foreach (var seat in seats)
            {
                if (receivers is [RelayTerms.Everybody] || (seat != sender && receivers?.Contains(seat.Id) != false))
                {
                    seat.Listener.EventRaised(code, content, sender.Id);
                }
            }
        }
    }

    public RelayRoomInfo Describe() => new() { Name = name, Members = _fighters.Count, Properties = new(properties) };

    private static int NumberIn(Dictionary<string, string> properties, string key) =>
        int.TryParse(properties.GetValueOrDefault(key), NumberStyles.None, CultureInfo.InvariantCulture, out var number) ? number : 0;

    /// <summary>The only message that spectators can send, once to each player who leads the room.</summary>
    private void AskForRecord(RelaySeat watcher, byte code)
    {
        if (code == RelayTerms.RecordPlease && _fighters.FirstOrDefault() is { } leader && watcher.Asked != leader)
        {
            (watcher.Asked, watcher.AwaitsRecord) = (leader, true);
            if (_hasNewAudience)
            {
                // Leaders don't answer spectators they haven't been told about.
                leader.Listener.AudienceChanged(Watchers);
            }

            leader.Listener.EventRaised(code, [0], watcher.Id);
        }
    }

    /// <summary>The record is long, so only spectators who asked for it get it.</summary>
    private static void TellRecord(RelaySeat leader, RelaySeat watcher, byte code, byte[] content)
    {
        if (watcher.AwaitsRecord && watcher.Asked == leader)
        {
            watcher.AwaitsRecord = false;
            watcher.Listener.EventRaised(code, content, leader.Id);
        }
    }

    private void TellState()
    {
        _fighters.ForEach(TellState);
        _watchers.ForEach(TellState);
    }

    private void TellState(RelaySeat seat) => seat.Listener.RoomChanged(new RelayRoomState
    {
        Name = name,
        OwnId = seat.Id,
        Members = [.. _fighters.Select(fighter => fighter.Who.Numbered(fighter.Id))],
        Watchers = Watchers,
        Properties = new(properties)
    });
}
