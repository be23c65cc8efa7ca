namespace Quillmoor.Records;

/// <summary>Finds a player by user code.</summary>
public sealed class SERVER_TASK_FRIEND_FIND() : AnswerTask("Friend", "Find")
{
    public List<FRIEND_DATA> m_FindList = [];

    public bool RequestFind(string text)
    {
        SetParam(AppConfigParam.ID, Base64Url.StrEncode(text));
        return Request();
    }
}
