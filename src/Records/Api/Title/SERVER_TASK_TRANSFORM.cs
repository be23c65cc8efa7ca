namespace Quillmoor.Records;

/// <summary>Issues the credentials for moving the account to another device.</summary>
public sealed class SERVER_TASK_TRANSFORM() : AnswerTask("UserProfile", "m_Transfer")
{
    public string m_TransferID = "";
    public string m_TransferPass = "";
}
