using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>The player's friends and friend requests, and the profiles of all players known to the friends' window.</summary>
public sealed class FriendCircle(T_USER_DATA player)
{
    private readonly Dictionary<int, T_USER_PROFILE> _profileList = [];
    private readonly List<FRIEND_DATA>[] _dataList = [[], [], []];

    /// <summary>The same players by id, for the look-ups of the timeline's rows.</summary>
    private Dictionary<int, FRIEND_DATA> _everybody = [];

    /// <summary>The lists of friends and friend requests.</summary>
    public enum eTAB_LIST
    {
        FRIEND = 0,

        /// <summary>Players to whom this one has sent a request.</summary>
        APPLYING = 1,

        /// <summary>Players who have sent this one a request.</summary>
        PENDING = 2,
    }

    public enum eSort
    {
        TIME_STAMP = 0,

        /// <summary>Misspelled as in the records.</summary>
        ITIMACYE = 1,
        RANK = 2,
        TOURNAMENT = 3,
    }

    /// <summary>The player whose friends these are.</summary>
    public T_USER_DATA Player => player;

    public IEnumerable<FRIEND_DATA> Friends => _dataList[(int)eTAB_LIST.FRIEND];

    /// <summary>Friends who are online, people before computer players.</summary>
    public IEnumerable<FRIEND_DATA> Online => InOrder(eTAB_LIST.FRIEND, eSort.TIME_STAMP).Where(friend => friend.m_GameState != 0);

    public bool IsMyUser(int userId) => userId == player.m_UserID;

    public int Count(eTAB_LIST list) => _dataList[(int)list].Count;

    public void Take(SERVER_TASK_FRIEND_LIST answer)
    {
        (_dataList[0], _dataList[1], _dataList[2]) = (answer.m_FriendList, answer.m_ApplyingList, answer.m_PendingList);
        _everybody = _dataList.SelectMany(list => list).DistinctBy(friend => friend.m_T_FRIEND.m_ToUserID)
            .ToDictionary(friend => friend.m_T_FRIEND.m_ToUserID);
        foreach (var friend in _everybody.Values)
        {
            AddUserProfile(friend.m_T_USER_PROFILE);
        }
    }

    /// <summary>Moves a player to another list, or out of all, after their relation to this one has changed.</summary>
    public void MoveFriendData(FRIEND_DATA friend)
    {
        foreach (var list in _dataList)
        {
            list.RemoveAll(other => other.m_T_FRIEND.m_ToUserID == friend.m_T_FRIEND.m_ToUserID);
        }

        _everybody.Remove(friend.m_T_FRIEND.m_ToUserID);
        friend.CalcUnixTime();
        AddUserProfile(friend.m_T_USER_PROFILE);
        if (ListOf(friend.m_T_FRIEND.m_Status) is { } place)
        {
            _dataList[(int)place].Add(friend);
            _everybody.Add(friend.m_T_FRIEND.m_ToUserID, friend);
        }
    }

    /// <summary>
    /// Favourites first, then in the chosen order, then by the time they were last seen. All who are online are equal, or the list would change
    /// with every sign of life; people come before computer players, who have the lowest ids.
    /// </summary>
    public IEnumerable<FRIEND_DATA> InOrder(eTAB_LIST list, eSort order) => _dataList[(int)list]
        .OrderByDescending(friend => friend.m_T_FRIEND.m_Favorite > 0)
        .ThenByDescending(friend => order switch
        {
            eSort.ITIMACYE => friend.m_T_FRIEND.m_Itimacy,
            eSort.RANK => friend.m_ArenaRank,
            eSort.TOURNAMENT => friend.m_TournamentData?.m_CompetitionsID ?? 0,
            _ => 0,
        })
        .ThenByDescending(friend => friend.m_GameState != 0 ? uint.MaxValue : friend.m_UnitTimeStamp)
        .ThenByDescending(friend => friend.m_T_FRIEND.m_ToUserID);

    public FRIEND_DATA? FindFriendData(int userId) => _everybody.GetValueOrDefault(userId);

    public T_FRIEND.eStatus GetFriendStatus(int userId) => FindFriendData(userId)?.m_T_FRIEND.m_Status ?? T_FRIEND.eStatus.NONE;

    public bool IsFriend(int userId) => GetFriendStatus(userId) == T_FRIEND.eStatus.FRIEND;

    /// <summary>Whether the player has asked this friend to come back.</summary>
    public bool IsComeBackRequest(int userId) =>
        FindFriendData(userId)?.m_T_FRIEND is { m_Status: T_FRIEND.eStatus.FRIEND, m_Comeback: not 0 };

    public bool IsWatch(int userId) => FindFriendData(userId) is { IsWatch: true };

    public void AddUserProfile(T_USER_PROFILE profile) => _profileList[profile.m_UserID] = profile;

    /// <summary>Null for players that the server hasn't sent yet, and for the game itself.</summary>
    public T_USER_PROFILE? FindUserProfile(int userId) => userId == 0 ? null
        : IsMyUser(userId) ? player.m_T_USER_PROFILE
        : _profileList.GetValueOrDefault(userId);

    /// <param name="userId">0 for the game itself.</param>
    public string FindUserName(int userId) => userId == 0 ? M_MESSAGE_MULTI_DICT.GetText("mesFriend_TLMessage_05_06")
        : FindUserProfile(userId)?.GetName() ?? M_MESSAGE_MULTI_DICT.GetText("mesFriend_Com_Unknown", userId);

    private static eTAB_LIST? ListOf(T_FRIEND.eStatus status) => status switch
    {
        T_FRIEND.eStatus.FRIEND => eTAB_LIST.FRIEND,
        T_FRIEND.eStatus.APPLYING => eTAB_LIST.APPLYING,
        T_FRIEND.eStatus.PENDING => eTAB_LIST.PENDING,
        _ => null,
    };
}
