namespace Quillmoor.Records;

/// <summary>A page of the friends' timeline: newer than an entry (type 0) or older (type 1).</summary>
public sealed class SERVER_TASK_FRIEND_TIME_LINE() : AnswerTask("Friend", "TimeLine")
{
    public List<T_TIME_LINE> m_TimeLineList = [];

    /// <summary>Groups that the player has reacted to.</summary>
    public List<int> m_GroupID_List = [];

    /// <summary>The invitations to a battle that the player can still accept; null if the server doesn't say.</summary>
    public List<int>? m_OpenBattleList;

    /// <summary>The ids of greetings between other players, which the list leaves out.</summary>
    public List<int> LeftOut { get; private set; } = [];

    public bool RequestTimeLine(int autoID, int type)
    {
        SetParam(AppConfigParam.ID, autoID);
        SetParam(AppConfigParam.TYPE, type);
        return Request();
    }

    public override void ResponseJson(string json, T_USER_DATA player)
    {
        ResponseJson(json);
        var others = m_TimeLineList.FindAll(entry => entry.m_Action == T_TIME_LINE.eAction.HIGH_TOUCH && entry.m_UserID != player.m_UserID);
        LeftOut = others.ConvertAll(entry => entry.m_AutoID);
        m_TimeLineList = [.. m_TimeLineList.Except(others)];
    }
}
