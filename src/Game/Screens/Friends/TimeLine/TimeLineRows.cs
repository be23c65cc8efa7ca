using Quillmoor.Records;
using static Quillmoor.Records.T_TIME_LINE;

namespace Quillmoor.Game;

/// <summary>
/// Groups the entries received from the server into rows. An answer moves its row to the answer's position. Friendships may have changed,
/// so they are checked again each time.
/// </summary>
public sealed class TimeLineRows(FriendCircle circle)
{
    private readonly List<T_TIME_LINE> _timeLineListAll = [];

    /// <summary>The ids of all entries received, also of those that aren't shown.</summary>
    private readonly SortedSet<int> _received = [];

    private readonly HashSet<int> _groupIDList = [];

    /// <summary>Rows by the id of their first entry. They are reused, so that lists recognise the rows they already show.</summary>
    private readonly Dictionary<int, TIME_LINE_GROUP> _known = [];

    public IReadOnlyList<TIME_LINE_GROUP> m_TimeLineList_Group { get; private set; } = [];

    /// <summary>Ids of the newest and the oldest entry; 0 before there are any.</summary>
    public int Newest => _received.Max;

    public int Oldest => _received.Min;

    /// <summary>Players whose profiles the server doesn't have. Their accounts may be gone.</summary>
    public HashSet<int> Missing { get; } = [];

    /// <summary>Players whose profiles haven't been loaded yet.</summary>
    public List<int> Strangers =>
    [
        .. _timeLineListAll.SelectMany(entry => new[] { entry.m_UserID, entry.m_ToUserID }).Distinct()
            .Where(id => id != 0 && !Missing.Contains(id) && circle.FindUserProfile(id) is null),
    ];

    /// <summary>Returns whether there was anything new. Some servers repeat known entries.</summary>
    public bool Take(SERVER_TASK_FRIEND_TIME_LINE answer, bool isOlder)
    {
        var before = _received.Count;
        _groupIDList.UnionWith(answer.m_GroupID_List);
        _groupIDList.UnionWith(
            answer.m_TimeLineList.Where(entry => entry.m_GroupID > 0 && circle.IsMyUser(entry.m_UserID)).Select(entry => entry.m_GroupID));
        var shown = answer.m_TimeLineList.Select(entry => entry.m_AutoID).ToHashSet();
        _timeLineListAll.RemoveAll(entry => shown.Contains(entry.m_AutoID));
        _timeLineListAll.InsertRange(isOlder ? _timeLineListAll.Count : 0, answer.m_TimeLineList);
        _received.UnionWith(shown.Concat(answer.LeftOut));
        TakeChallenges(answer);
        return _received.Count > before;
    }

    /// <summary>Friends' challenges that others have accepted, or that were withdrawn, have no place left.</summary>
    public void TakeChallenges(SERVER_TASK_FRIEND_TIME_LINE answer)
    {
        foreach (var entry in _timeLineListAll.Where(
            entry => entry.m_Action == eAction.BATTLE_REQUEST && answer.m_OpenBattleList?.Contains(entry.m_AutoID) == false))
        {
            entry.m_Value = entry.MostGuests;
        }
    }

    public void SetupTimeLineGroup()
    {
        var rows = new List<TIME_LINE_GROUP>();
        var byRoot = new Dictionary<int, TIME_LINE_GROUP>();
        var friendships = new HashSet<(int, int)>();
        foreach (var entry in _timeLineListAll.Where(IsCheckTimeLine))
        {
            var isFriendship = entry.m_Action is eAction.FRIEND_APPLYING or eAction.FRIEND_OK;
            if (isFriendship && !friendships.Add((entry.m_UserID, entry.m_ToUserID)))
            {
                continue;
            }

            var root = entry.m_GroupID > 0 ? entry.m_GroupID : entry.m_AutoID;
            if (!byRoot.TryGetValue(root, out var row))
            {
                row = byRoot[root] = CreateGroup(entry, root);
                rows.Add(row);
            }

            row.m_List.Add(entry);
        }

        m_TimeLineList_Group = rows;
    }

    /// <summary>
    /// Whether to show an entry: friend requests only until they are answered, invitations to the game only if they are from others.
    /// </summary>
    private bool IsCheckTimeLine(T_TIME_LINE entry)
    {
        var isOwn = circle.IsMyUser(entry.m_UserID);
        return entry.m_Action switch
        {
            eAction.FRIEND_APPLYING when isOwn => circle.GetFriendStatus(entry.m_ToUserID) == T_FRIEND.eStatus.APPLYING,
            eAction.FRIEND_APPLYING =>
                circle.IsMyUser(entry.m_ToUserID) && circle.GetFriendStatus(entry.m_UserID) == T_FRIEND.eStatus.PENDING,
            eAction.COMEBACK_RECEIVE => isOwn || entry.m_UserID == 0,
            eAction.INVITE_POST or eAction.INVITE_OK => !isOwn,
            _ => true,
        };
    }

    private TIME_LINE_GROUP CreateGroup(T_TIME_LINE entry, int root)
    {
        if (!_known.TryGetValue(root, out var row))
        {
            row = _known[root] = new TIME_LINE_GROUP();
        }

        row.m_List.Clear();
        row.m_TimeLine = Headline(entry);
        row.m_MyRecive = _groupIDList.Contains(root);
        return row;
    }

    private T_TIME_LINE Headline(T_TIME_LINE entry)
    {
        var isOfCircle = circle.IsMyUser(entry.m_ToUserID) || circle.IsFriend(entry.m_ToUserID);
        switch (entry.m_Action)
        {
            case eAction.SHOPGIFT_RECEIVE when isOfCircle:
                return CloneSwapped(entry, eAction.SHOPGIFT_SEND);
            case eAction.ITEM_DONATION when isOfCircle:
                NoteDonation(entry);
                return CloneSwapped(entry, eAction.ITEM_REQUEST_START);
            case eAction.COMEBACK_LOGIN when circle.IsMyUser(entry.m_UserID):
                return Between(entry, from: 0, to: entry.m_UserID);
            case eAction.COMEBACK_LOGIN when circle.IsComeBackRequest(entry.m_UserID):
                return Between(entry, entry.m_UserID, circle.Player.m_UserID);
            case eAction.COMEBACK_RECEIVE:
                return Between(entry, entry.m_ToUserID == entry.m_UserID ? 0 : entry.m_ToUserID, entry.m_UserID);
            default:
                return entry;
        }
    }

    /// <summary>Restores the entry that was answered, as it is after the answer.</summary>
    private static T_TIME_LINE CloneSwapped(T_TIME_LINE answer, eAction action)
    {
        var answered = Between(answer, answer.m_ToUserID, to: 0);
        (answered.m_Action, answered.m_AutoID) = (action, answer.m_GroupID);
        return answered;
    }

    private static T_TIME_LINE Between(T_TIME_LINE entry, int from, int to)
    {
        var copy = entry.Clone();
        (copy.m_UserID, copy.m_ToUserID) = (from, to);
        return copy;
    }

    /// <summary>Updates the player's own request, which may have received more since the player's data was loaded.</summary>
    private void NoteDonation(T_TIME_LINE donation)
    {
        var request = circle.Player.m_T_REQUEST_ITEM;
        if (!request.IsRequestEmpty && request.m_ItemID == donation.m_ReID && request.m_TimeLine == donation.m_GroupID)
        {
            request.m_Value = Math.Max(request.m_Value, donation.m_Value);
        }
    }
}
