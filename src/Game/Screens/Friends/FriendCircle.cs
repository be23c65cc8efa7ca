using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Who is what to the player, and the names of everybody whom the friend window has heard of.</summary>
public sealed class FriendCircle(T_USER_DATA player)
{
    private readonly Dictionary<int, T_USER_PROFILE> m_ProfileList = [];
    private readonly List<FRIEND_DATA>[] m_DataList = [[], [], []];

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

    public IEnumerable<FRIEND_DATA> Friends => m_DataList[(int)eTAB_LIST.FRIEND];

    /// <summary>Friends who play now.</summary>
    public IEnumerable<FRIEND_DATA> Online => Friends.Where(friend => friend.m_GameState != 0);

    public bool IsMyUser(int userId) => userId == player.m_UserID;

    public int Count(eTAB_LIST list) => m_DataList[(int)list].Count;

    public void Take(SERVER_TASK_FRIEND_LIST answer)
    {
        (m_DataList[0], m_DataList[1], m_DataList[2]) = (answer.m_FriendList, answer.m_ApplyingList, answer.m_PendingList);
        _everybody = m_DataList.SelectMany(list => list).ToDictionary(friend => friend.m_T_FRIEND.m_ToUserID);
        foreach (var friend in _everybody.Values)
        {
            AddUserProfile(friend.m_T_USER_PROFILE);
        }
    }

    /// <summary>A player has become something else to this one, and belongs into another list or none.</summary>
    public void MoveFriendData(FRIEND_DATA friend)
    {
        foreach (var list in m_DataList)
        {
            list.RemoveAll(other => other.m_T_FRIEND.m_ToUserID == friend.m_T_FRIEND.m_ToUserID);
        }

        _everybody.Remove(friend.m_T_FRIEND.m_ToUserID);
        friend.CalcUnixTime();
        AddUserProfile(friend.m_T_USER_PROFILE);
        if (ListOf(friend.m_T_FRIEND.m_Status) is { } place)
        {
            m_DataList[(int)place].Add(friend);
            _everybody.Add(friend.m_T_FRIEND.m_ToUserID, friend);
        }
    }

    /// <summary>Favourites first, then by the chosen order, then who was seen last.</summary>
    public IEnumerable<FRIEND_DATA> InOrder(eTAB_LIST list, eSort order) => m_DataList[(int)list]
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

    public void AddUserProfile(T_USER_PROFILE profile) => m_ProfileList[profile.m_UserID] = profile;

    /// <summary>None for those of whom the server hasn't told.</summary>
    public T_USER_PROFILE FindUserProfile(int userId) =>
        IsMyUser(userId) ? player.m_T_USER_PROFILE : m_ProfileList.GetValueOrDefault(userId);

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
