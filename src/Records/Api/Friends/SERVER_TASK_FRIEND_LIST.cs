namespace Quillmoor.Records;

/// <summary>Friends, and friend requests sent and received.</summary>
public sealed class SERVER_TASK_FRIEND_LIST() : AnswerTask("Friend", "List")
{
    public List<FRIEND_DATA> m_FriendList = [];
    public List<FRIEND_DATA> m_ApplyingList = [];
    public List<FRIEND_DATA> m_PendingList = [];
    public T_BLOCK m_T_DONATION_BLOCK = new();

    /// <inheritdoc cref="SERVER_TASK_FRIEND_CTRL.m_NewsFlag"/>
    public uint? m_NewsFlag;

    /// <summary>How many new players have come by the player's code; null if the server doesn't tell.</summary>
    public int? m_InviteCount;

    public override void ResponseJson(string json, T_USER_DATA player)
    {
        ResponseJson(json);
        player.m_T_USER_PROFILE.m_NewsFlag = m_NewsFlag ?? player.m_T_USER_PROFILE.m_NewsFlag;
        player.m_InviteCount = m_InviteCount ?? player.m_InviteCount;
    }

    public override void ResponseJson(string json)
    {
        base.ResponseJson(json);
        foreach (var friend in m_FriendList.Concat(m_ApplyingList).Concat(m_PendingList))
        {
            friend.CalcUnixTime();
        }
    }
}
