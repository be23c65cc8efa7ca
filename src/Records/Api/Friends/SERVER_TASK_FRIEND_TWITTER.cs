namespace Quillmoor.Records;

/// <summary>Players found through the linked micro-blogging account. The server collects them in several steps.</summary>
public sealed class SERVER_TASK_FRIEND_TWITTER() : AnswerTask("Friend", "Twitter")
{
    public enum eTWITTER_F4F_UPDATE
    {
        INIT = 0,
        PROCESSING = 1,
        DONE = 2,
        ERROR = 3
    }

    public List<FRIEND_DATA> m_FindList = [];
    public eTWITTER_F4F_UPDATE m_Status;
    public bool IsUpdateRequest;
}
