namespace Quillmoor.Records;

/// <summary>Invites friends to a battle and answers their invitations.</summary>
public sealed class SERVER_TASK_FRIEND_REQUEST_BATTLE() : PlayerTask("Friend")
{
    public T_TIME_LINE m_T_TIME_LINE = new();
    public T_REQUEST_BATTLE m_T_REQUEST_BATTLE = new();

    /// <param name="multi">Two against two.</param>
    /// <param name="userID">The friend, or 0 for all.</param>
    public bool RequestBattle(bool multi, int userID)
    {
        SetParam(AppConfigParam.MODE, "RequestBattle");
        SetParam(AppConfigParam.TYPE, multi);
        SetParam(AppConfigParam.ID, userID);
        return Request();
    }

    public bool ReceiveBattle(int requestID) => Request("ReceiveBattle", requestID);

    public bool CancelBattle(int requestID) => Request("CancelBattle", requestID);

    private bool Request(string mode, int id)
    {
        SetParam(AppConfigParam.MODE, mode);
        SetParam(AppConfigParam.ID, id);
        return Request();
    }
}
