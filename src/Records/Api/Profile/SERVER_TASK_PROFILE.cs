namespace Quillmoor.Records;

/// <summary>Another player's profile page.</summary>
public sealed class SERVER_TASK_PROFILE : AnswerTask
{
    public PROFILE_USER m_ProfileUser = new();
    public int m_MyFriendWaku;

    public SERVER_TASK_PROFILE(int userID) : base("UserProfile", "Profile")
    {
        SetParam(AppConfigParam.ID, userID);
    }
}
