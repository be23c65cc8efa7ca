using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Who is what to the player, and the names of everybody whom the friend window has heard of.</summary>
public sealed class FriendCircle(T_USER_DATA player)
{
    private readonly Dictionary<int, T_USER_PROFILE> _profileList = [];
    private readonly List<FRIEND_DATA>[] _dataList = [[], [], []];

    /// <summary>The same people by their ids: every row of the timeline asks for some.</summary>
    private Dictionary<int, FRIEND_DATA> _everybody = [];

    /// <summary>The lists of friends and applications.</summary>
    public enum eTAB_LIST
    {
        FRIEND = 0,

        /// <summary>The player has applied.</summary>
        APPLYING = 1,

        /// <summary>Others have applied.</summary>
        PENDING = 2,
    }

    public enum eSort
    {
        TIME_STAMP = 0,

        /// <summary>Spelled so in the records, too.</summary>
        ITIMACYE = 1,
        RANK = 2,
        TOURNAMENT = 3,
    }

    /// <summary>In the middle of the circle.</summary>
    public T_USER_DATA Player => player;

    public IEnumerable<FRIEND_DATA> Friends => _dataList[(int)eTAB_LIST.FRIEND];

    /// <summary>Friends who play now.</summary>
    public IEnumerable<FRIEND_DATA> Online => Friends.Where(friend => friend.m_GameState != 0);

    public bool IsMyUser(int userId) => userId == player.m_UserID;

    public int Count(eTAB_LIST list) => _dataList[(int)list].Count;

    public void Take(SERVER_TASK_FRIEND_LIST answer)
    {
        (_dataList[0], _dataList[1], _dataList[2]) = (answer.m_FriendList, answer.m_ApplyingList, answer.m_PendingList);
        _everybody = _dataList.SelectMany(list => list).ToDictionary(friend => friend.m_T_FRIEND.m_ToUserID);
        foreach (var friend in _everybody.Values)
        {
            AddUserProfile(friend.m_T_USER_PROFILE);
        }
    }

    /// <summary>A player has become something else to this one, and belongs into another list or none.</summary>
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

    /// <summary>Favourites first, then by the chosen order, then who was seen last.</summary>
    public IEnumerable<FRIEND_DATA> InOrder(eTAB_LIST list, eSort order) => _dataList[(int)list]
        .OrderByDescending(friend => friend.m_T_FRIEND.m_Favorite > 0)
        .ThenByDescending(friend => order switch
        {
            eSort.ITIMACYE => friend.m_T_FRIEND.m_Itimacy,
            eSort.RANK => friend.m_ArenaRank,
            eSort.TOURNAMENT => friend.m_TournamentData?.m_CompetitionsID ?? 0,
            _ => 0,
        })
        .ThenByDescending(friend => friend.m_UnitTimeStamp);

    public FRIEND_DATA FindFriendData(int userId) => _everybody.GetValueOrDefault(userId);

    public T_FRIEND.eStatus GetFriendStatus(int userId) => FindFriendData(userId)?.m_T_FRIEND.m_Status ?? T_FRIEND.eStatus.NONE;

    public bool IsFriend(int userId) => GetFriendStatus(userId) == T_FRIEND.eStatus.FRIEND;

    /// <summary>The player has asked this friend to come back.</summary>
    public bool IsComeBackRequest(int userId) =>
        FindFriendData(userId)?.m_T_FRIEND is { m_Status: T_FRIEND.eStatus.FRIEND, m_Comeback: not 0 };

    public bool IsWatch(int userId) => FindFriendData(userId) is { IsWatch: true };

    public void AddUserProfile(T_USER_PROFILE profile) => _profileList[profile.m_UserID] = profile;

    /// <summary>None for those of whom the server hasn't told.</summary>
    public T_USER_PROFILE FindUserProfile(int userId) =>
        IsMyUser(userId) ? player.m_T_USER_PROFILE : _profileList.GetValueOrDefault(userId);

    public string FindUserName(int userId) =>
        FindUserProfile(userId)?.GetName() ?? TextFormat.Fill(M_MESSAGE_MULTI_DICT.GetText("mesFriend_Com_Unknown"), userId);

    private static eTAB_LIST? ListOf(T_FRIEND.eStatus status) => status switch
    {
        T_FRIEND.eStatus.FRIEND => eTAB_LIST.FRIEND,
        T_FRIEND.eStatus.APPLYING => eTAB_LIST.APPLYING,
        T_FRIEND.eStatus.PENDING => eTAB_LIST.PENDING,
        _ => null,
    };
}
