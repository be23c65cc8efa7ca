using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>How players become friends, and what they see of each other.</summary>
public sealed class FriendRules(
    PlayerStore players, FriendStore friends, BattleStore battles, CompetitionStore competitions, TimeLine timeLine, Missions missions,
    Notices notices, Limits limits, Relay relay)
{
    private const string Applied = "mesFriend_Toast_Applied";

    /// <summary>The state of players in a battle that can't be watched. Clients recognise the others by the battle.</summary>
    private const int InBattle = 2;

    /// <summary>An idle client still sends a call every five minutes.</summary>
    private static readonly TimeSpan LongestSilence = TimeSpan.FromMinutes(6);

    /// <summary>Applies, or accepts if the other player has applied.</summary>
    public eFriendState Push(Player player, int otherID)
    {
        if (otherID == player.ID || players.Find(otherID) is not { } other)
        {
            return eFriendState.IMPOSSIBLE;
        }

        var status = friends.Find(player.ID, otherID).m_Status;
        if (status is T_FRIEND.eStatus.FRIEND or T_FRIEND.eStatus.APPLYING)
        {
            return eFriendState.DONE;
        }

        var own = friends.InfoOf(player.ID);
        if (status == T_FRIEND.eStatus.PENDING ? own.IsFriendMax : own.IsWakuMax)
        {
            return eFriendState.OWN_LIST_FULL;
        }

        // Computer players accept every friend.
        var accepts = status == T_FRIEND.eStatus.PENDING || ComputerPlayers.IsComputer(otherID);
        var info = friends.InfoOf(otherID);
        if (!ComputerPlayers.IsComputer(otherID) && (accepts ? info.IsFriendMax : info.IsPendingMax))
        {
            return eFriendState.OTHER_LIST_FULL;
        }

        if (accepts)
        {
            BecomeFriends(player, other);
        }
        else
        {
            var pair = $"{player.ID}/{otherID}";
            if (limits.IsReached(eLimited.APPLICATION, pair))
            {
                return eFriendState.IMPOSSIBLE;
            }

            limits.Count(eLimited.APPLICATION, pair);
            friends.Link(player.ID, otherID, T_FRIEND.eStatus.APPLYING, T_FRIEND.eStatus.PENDING);
        }

        timeLine.Add(new T_TIME_LINE
        {
            m_UserID = player.ID,
            m_ToUserID = otherID,
            m_Action = accepts ? T_TIME_LINE.eAction.FRIEND_OK : T_TIME_LINE.eAction.FRIEND_APPLYING
        });
        notices.Tell(player, otherID, accepts ? "mesFriend_Toast_Accepted" : Applied);
        return eFriendState.DONE;
    }

    /// <summary>Ends a friendship or an application, and removes it from the timelines.</summary>
    public void Part(int playerID, int otherID)
    {
        friends.Part(playerID, otherID);
        timeLine.Remove(playerID, otherID, T_TIME_LINE.eAction.FRIEND_APPLYING);
        timeLine.Remove(otherID, playerID, T_TIME_LINE.eAction.FRIEND_APPLYING);
        notices.TakeBack(playerID, otherID, Applied);
    }

    /// <summary>All players with a friendship or an application, as the player sees them.</summary>
    public List<FRIEND_DATA> Everybody(int playerID) =>
        [.. friends.Of(playerID).Select(friend => Describe(playerID, friend.m_ToUserID)).OfType<FRIEND_DATA>()];

    /// <summary>What a player sees of another; null if there is no such player. Only friends can watch a battle.</summary>
    public FRIEND_DATA? Describe(int playerID, int otherID)
    {
        if (players.Find(otherID) is not { } other)
        {
            return null;
        }

        var friendship = friends.Find(playerID, otherID);

        // The player can't watch a battle that they took part in and left.
        var current = battles.Shown(otherID);
        var battle = friendship.m_Status == T_FRIEND.eStatus.FRIEND && current is not null
            && battles.Find(current.Room, playerID) is null ? current : null;
        var described = new FRIEND_DATA
        {
            m_T_FRIEND = friendship,
            m_T_USER_PROFILE = other.Profile,
            m_ArenaRank = other.Arena.m_RankID,
            m_GameDatetime = LastSeen(other),
            m_LoginDayNum = other.DaysSinceReturn,
            m_GameState = battle is { OpenRoom: not "" } || IsOnline(other) ? 1 : 0,
            m_BattleDatetime = battle?.Started ?? "",
            m_BattleRoom = battle?.OpenRoom ?? "",
            m_BattleType = battle?.Type ?? eBattleType.PRACTICE,
            m_TournamentData = competitions.RunningOf(otherID)
        };
        if (!described.IsWatch && current is not null && IsIn(current, other))
        {
            described.m_GameState = InBattle;
        }

        return described;
    }

    /// <summary>Only the relay knows who is still in a battle, but it has no room for those without other players.</summary>
    private bool IsIn(Battle battle, Player player) =>
        battle.OpenRoom == "" ? battle.Room == player.LastBattle && IsOnline(player) : relay.IsFightingIn(battle.Room, player.ID);

    private static bool IsOnline(Player player) =>
        RecordContext.Now() - DateText.ParseOrDefault(LastSeen(player)) < LongestSilence;

    /// <summary>A renewed friendship doesn't count for missions again.</summary>
    private void BecomeFriends(Player player, Player other)
    {
        var isNew = friends.Find(player.ID, other.ID).m_LinkDatetime == "";
        friends.Link(player.ID, other.ID, T_FRIEND.eStatus.FRIEND, T_FRIEND.eStatus.FRIEND);
        if (isNew)
        {
            missions.Count(player, eDeed.FRIEND_MADE);
            missions.Count(other, eDeed.FRIEND_MADE);
            players.Save(other);
        }
    }

    /// <summary>Computer players accept every call to battle, so they are always online.</summary>
    private static string LastSeen(Player player) => ComputerPlayers.IsComputer(player.ID) ? AppDateTime.GetNowToString() : player.LastSeen;
}
