namespace Quillmoor.Records;

/// <summary>Asks an inactive friend to come back, and claims the reward once they have.</summary>
public sealed class SERVER_TASK_FRIEND_COMEBACK() : AnswerTask("Friend")
{
    private const string Receive = "ComebackReceive";

    public List<M_REWARD_APPLY> m_RewardBindList = [];

    public bool RequestRequest(int userID) => Request("ComebackRequest", userID);

    public bool RequestReceive(int autoID) => Request(Receive, autoID);

    public override void ResponseJson(string json, T_USER_DATA player)
    {
        ResponseJson(json);
        if (GetParam()[AppConfigParam.MODE] == Receive)
        {
            player.ResponseJson(json);
        }
    }

    private bool Request(string mode, int id)
    {
        SetParam(AppConfigParam.MODE, mode);
        SetParam(AppConfigParam.ID, id);
        return Request();
    }
}
