using System.Globalization;
using Quillmoor.Battle;
using Quillmoor.Records;
using static Quillmoor.Records.RoomProperties;

namespace Quillmoor.Game;

/// <summary>
/// Decides which of the lobby's rooms a player may enter: it must be for the same battle, and in the arena the players must match.
/// </summary>
/// <param name="own">The battle that the player wants.</param>
/// <param name="properties">The properties that a room for it would have.</param>
public sealed class RoomSearch(BattleRoom own, Dictionary<string, string> properties, T_MATCHING known)
{
    private readonly M_SYSTEM_SETTING _settings = M_SYSTEM.Setting;

    private bool IsArena => own.m_BattleType == eBattleType.ARENA;

    /// <summary>Null when the player should create a room.</summary>
    public RelayRoomInfo? Find(IEnumerable<RelayRoomInfo> rooms)
    {
        foreach (var room in rooms)
        {
            if (!AppGlobalParam.m_DebugMatch && IsArena && IsAvoided(room))
            {
                return null;
            }

            if (IsOpen(room) && (AppGlobalParam.m_DebugMatch || (AreSameBattle(properties, room.Properties) && (!IsArena || IsNear(room)))))
            {
                return room;
            }
        }

        return null;
    }

    /// <summary>Whether others have taken all places in a friend's battle.</summary>
    public bool IsFull(IEnumerable<RelayRoomInfo> rooms) => rooms.Any(room => AreSameBattle(properties, room.Properties)
        && room.Properties.GetValueOrDefault(ACCEPTANCE) != CLOSE && !IsOpen(room));

    /// <summary>
    /// The greatest difference in points between two players, by the number of rooms that one of them has created in vain.
    /// </summary>
    public static int GetArenaPointLimit(int retryCount)
    {
        var limit = int.MaxValue;
        foreach (var row in M_SYSTEM.Setting.LIMIT_TABLE)
        {
            if (row.RetryCount > retryCount)
            {
                limit = row.PointLimit;
            }
        }

        return limit;
    }

    public static int Number(RelayRoomInfo room, string property) =>
        int.TryParse(room.Properties.GetValueOrDefault(property), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number)
            ? number
            : 0;

    private static bool IsOpen(RelayRoomInfo room) => room.Properties.GetValueOrDefault(ACCEPTANCE) == OPEN
        && Number(room, SINGLE_PLAY) == 0
        && room.Members < Number(room, MAX_PLAYER_NUM);

    /// <summary>Whether the room's owner is protected from the player, or was a recent opponent.</summary>
    private bool IsAvoided(RelayRoomInfo room) => !_settings.MATCHING_FREE
        && Number(room, OWNER_ID) is var owner
        && ((_settings.MATCHING_PROTECT_USER && known.IsCheck_Protect(owner))
            || (known.IndexOf_Public(owner) is >= 0 and var last && last < _settings.SAME_USER_COUNT));

    private bool IsNear(RelayRoomInfo room)
    {
        var distance = Math.Abs((long)own.m_ArenaPoint - Number(room, ARENA_POINT));
        return distance <= GetArenaPointLimit(own.m_RetryCount) && distance <= GetArenaPointLimit(Number(room, RETRY_COUNT));
    }
}
