using System.Globalization;
using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>Those who are in a battle together, and what describes it.</summary>
/// <param name="number">Counts the rooms that were ever made.</param>
internal sealed class RelayRoom(string name, int number, Dictionary<string, string> properties)
{
    private const string Alone = "1";

    private static readonly string[] Occasion =
        [RoomProperties.BATTLE_TYPE, RoomProperties.GENERAL_ID, RoomProperties.ARENA_RANK, RoomProperties.SINGLE_PLAY];

    /// <summary>A number travels as one byte.</summary>
    private const int HighestId = byte.MaxValue;

    private readonly eBattleType _type = (eBattleType)NumberIn(properties, RoomProperties.BATTLE_TYPE);

    private readonly List<(int Id, RelaySeat Seat)> _members = [];
    private int _lastId;

    public string Name => name;

    public int Number => number;

    public bool IsEmpty => _members.Count == 0;

    private bool IsOpen => properties.GetValueOrDefault(RoomProperties.ACCEPTANCE) == RoomProperties.OPEN;

    /// <summary>Those who fight the battle; any number for a room that doesn't say.</summary>
    private int Places => int.TryParse(properties.GetValueOrDefault(RoomProperties.MAX_PLAYER_NUM), out var places) ? places : int.MaxValue;

    /// <param name="below">
    /// Who wants to play needs an open room with fewer members; 0 for who watches, and comes when the players are together.
    /// </param>
    public bool HasPlace(int below) => _lastId < HighestId && (below == 0 ? !IsOpen : IsOpen && _members.Count < Math.Min(below, Places));

    public bool IsShownTo(RelaySeat seat) => (IsOpen && MayPlay(seat)) || MayWatch(seat);

    /// <summary>A battle among friends is for those whom the owner has called to it.</summary>
    public bool MayPlay(RelaySeat seat) => !_type.IsFriendBattle()
        || seat.IsCalledBy(NumberIn(properties, RoomProperties.OWNER_ID), NumberIn(properties, RoomProperties.GENERAL_ID));

    /// <summary>Competitions are for everybody to see, other battles for the players' friends.</summary>
    public bool MayWatch(RelaySeat seat) => _type == eBattleType.TOURNAMENT
        || _members.Exists(member => !member.Seat.IsWatching && seat.Knows(member.Seat.Who.UserID));

    /// <summary>There is a place here in the battle that another room would be made for.</summary>
    public bool WaitsForSame(Dictionary<string, string> others) =>
        int.TryParse(others.GetValueOrDefault(RoomProperties.MAX_PLAYER_NUM), out var places) && places > 0 && HasPlace(below: places)
        && others.GetValueOrDefault(RoomProperties.SINGLE_PLAY) != Alone
        && Array.TrueForAll(Occasion, key => properties.GetValueOrDefault(key) == others.GetValueOrDefault(key));

    public bool IsLedBy(RelaySeat seat) => _members[0].Seat == seat;

    public void Enter(RelaySeat seat)
    {
        _members.Add((++_lastId, seat));
        seat.Room = this;
        Tell();
    }

    public void Leave(RelaySeat seat)
    {
        _members.RemoveAll(member => member.Seat == seat);
        seat.Room = null;
        Tell();
    }

    public void SetProperty(string property, string value)
    {
        properties[property] = value;
        Tell();
    }

    public void RaiseEvent(RelaySeat sender, byte code, byte[] content, int[]? receivers)
    {
        var senderId = _members.Find(member => member.Seat == sender).Id;
        foreach (var (id, seat) in _members)
        {
            if (seat != sender && receivers?.Contains(id) != false)
            {
                seat.Listener.EventRaised(code, content, senderId);
            }
        }
    }

    public RelayRoomInfo Describe() => new() { Name = name, Members = _members.Count, Properties = new(properties) };

    private static int NumberIn(Dictionary<string, string> properties, string key) =>
        int.TryParse(properties.GetValueOrDefault(key), NumberStyles.None, CultureInfo.InvariantCulture, out var number) ? number : 0;

    private void Tell()
    {
        foreach (var (ownId, seat) in _members)
        {
            seat.Listener.RoomChanged(new RelayRoomState
            {
                Name = name,
                OwnId = ownId,
                Members = [.. _members.Select(member => member.Seat.Who.Numbered(member.Id))],
                Properties = new(properties)
            });
        }
    }
}
