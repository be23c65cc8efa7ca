namespace Quillmoor.Records;

/// <summary>Starts, changes and ends friendships.</summary>
public sealed class SERVER_TASK_FRIEND_CTRL() : AnswerTask("Friend")
{
    /// <summary>Shows the player why the server refused; the client sets it.</summary>
    public static Action<int> ShowRefusal { get; set; } = code => RecordContext.LogError($"Friend call refused: {code}");

    private Action? _done;

    /// <summary>Null when the server refused.</summary>
    public FRIEND_DATA? m_FRIEND_DATA;

    /// <summary>The player's numbers after the change; null if the server doesn't say.</summary>
    public FRIEND_INFO? m_FRIEND_INFO;

    /// <summary>0 = done, otherwise the number of the error text.</summary>
    public int m_State;

    /// <summary>The player's badges, as a new friendship may have finished a mission; null if the server doesn't tell them.</summary>
    public uint? m_NewsFlag;

    /// <summary>Sends a friend request, or accepts one.</summary>
    public bool RequestPush(int userID, Action? done) => Request("Push", userID, done);

    /// <summary>Removes a friend, or withdraws or declines a friend request.</summary>
    /// <param name="isRequest">Whether the player only knows of a request. If it was accepted in the meantime, the friendship stays.</param>
    public bool RequestPop(int userID, Action? done, bool isRequest = false)
    {
        SetParam(AppConfigParam.TYPE, isRequest);
        return Request("Pop", userID, done);
    }

    public bool RequestFavorite(int userID, bool favorite)
    {
        SetParam(AppConfigParam.MODE, "Favorite");
        SetParam(AppConfigParam.ID, userID);
        SetParam(AppConfigParam.TYPE, favorite);
        _done = null;
        return Request();
    }

    public override void ResponseJson(string json, T_USER_DATA player)
    {
        ResponseJson(json);
        player.m_T_USER_PROFILE.m_NewsFlag = m_NewsFlag ?? player.m_T_USER_PROFILE.m_NewsFlag;
    }

    public override void ResponseJson(string json)
    {
        m_FRIEND_DATA = null;
        m_State = 0;
        base.ResponseJson(json);
        if (_done == null)
        {
            return;
        }

        if (m_State == 0)
        {
            _done();
        }
        else
        {
            ShowRefusal(m_State);
        }
    }

    private bool Request(string mode, int userID, Action? done)
    {
        SetParam(AppConfigParam.MODE, mode);
        SetParam(AppConfigParam.ID, userID);
        _done = done;
        return Request();
    }
}
