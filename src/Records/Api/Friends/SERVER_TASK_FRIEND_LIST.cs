namespace Quillmoor.Records;

/// <summary>Friends, and friend requests sent and received.</summary>
public sealed class SERVER_TASK_FRIEND_LIST() : AnswerTask("Friend", "List")
{
    public List<FRIEND_DATA> m_FriendList = [];
    public List<FRIEND_DATA> m_ApplyingList = [];
    public List<FRIEND_DATA> m_PendingList = [];
    public T_BLOCK m_T_DONATION_BLOCK = new();

    public override void ResponseJson(string json)
    {
        base.ResponseJson(json);
        foreach (var friend in m_FriendList.Concat(m_ApplyingList).Concat(m_PendingList))
        {
            friend.CalcUnixTime();
        }
    }
}
