using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>
/// The rooms in which battles may begin, one per player, with the computer players chosen for them. They are only needed until the battle
/// has begun, so they stay in memory.
/// </summary>
public sealed class BattleRooms(Relay relay)
{
    private readonly Dictionary<int, Room> _rooms = [];

    /// <summary>A room can only be opened by the player it is named after. False for others: the room's owner has just left.</summary>
    /// <param name="rivals">The computer players to choose first for this battle; may be empty.</param>
    public bool TryOpen(string name, int ownerID, IReadOnlyList<int> rivals)
    {
        if (BattleStore.OwnerOf(name) != ownerID)
        {
            return false;
        }

        _rooms[ownerID] = new Room(name, rivals, []);
        return true;
    }

    public IReadOnlyCollection<int> ComputersOf(int ownerID) => _rooms.GetValueOrDefault(ownerID)?.ComputerIDs ?? [];

    public IReadOnlyList<int> RivalsOf(int ownerID) => _rooms.GetValueOrDefault(ownerID)?.Rivals ?? [];

    /// <summary>Adds computer players to the player's room.</summary>
    public void LetIn(int ownerID, IEnumerable<T_NPC_DATA> computers) =>
        _rooms.GetValueOrDefault(ownerID)?.ComputerIDs.UnionWith(computers.Select(computer => computer.m_T_USER_PROFILE.m_UserID));

    /// <summary>
    /// Whether the player may begin a battle there for a participant: for a computer player in their own room, or for themselves, in others'
    /// rooms only as one of those who have met there to fight.
    /// </summary>
    public bool MayFight(string name, int playerID, int participantID) =>
        _rooms.TryGetValue(BattleStore.OwnerOf(name), out var room)
        && room.Name == name
        && (BattleStore.OwnerOf(name) == playerID
            ? participantID == playerID || room.ComputerIDs.Contains(participantID)
            : participantID == playerID && relay.IsFightingIn(name, playerID));

    /// <summary>Whether the player's client has already reached the field.</summary>
    public bool HasBegun(string name, int playerID) => relay.HasBegun(name, playerID);

    private sealed record Room(string Name, IReadOnlyList<int> Rivals, HashSet<int> ComputerIDs);
}
