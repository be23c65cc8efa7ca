namespace Quillmoor.Records;

/// <summary>Sends a stamp to a friend, or to all (0).</summary>
public sealed class SERVER_TASK_FRIEND_CHAT() : AnswerTask("Friend", "Chat")
{
    /// <summary>Not 0 when the player has sent too many within a short time.</summary>
    public int m_state;

    public bool RequestChat(int userID, int stamp)
    {
        SetParam(AppConfigParam.ID, userID);
        SetParam(AppConfigParam.TYPE, stamp);
        return Request();
    }
}
