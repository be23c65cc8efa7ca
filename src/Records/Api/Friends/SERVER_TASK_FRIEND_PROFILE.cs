namespace Quillmoor.Records;

/// <summary>Public profiles of several players.</summary>
public sealed class SERVER_TASK_FRIEND_PROFILE() : AnswerTask("Friend", "Profile")
{
    public List<T_USER_PROFILE> m_ProfileList = [];

    public bool RequestProflie(List<int> userIDs)
    {
        SetParam(AppConfigParam.ID, userIDs);
        return Request();
    }
}
