namespace Quillmoor.Records;

/// <summary>Takes a present, or all of a page.</summary>
public sealed class SERVER_TASK_PRESENT_DATA() : AnswerTask("Present")
{
    /// <summary>Stands in the place of a present's number.</summary>
    public const int WholePage = -1;

    public PAGE_DATA m_PageData = new();
    public List<PRESENT_DATA> m_PresentList = [];
    public List<M_REWARD_APPLY> m_RewardList = [];
    public bool m_IsPresentBatch;

    /// <summary>Presents taken.</summary>
    public int m_PresentCount;

    /// <summary>Presents that the player has no room for.</summary>
    public int m_PresentError;

    public bool RequestReceive(int type, int page, int presentID)
    {
        SetParam(AppConfigParam.MODE, "Receive");
        SetParam(AppConfigParam.TYPE, type);
        SetParam(AppConfigParam.ID, presentID);
        SetParam(AppConfigParam.PAGE_NUM, page);
        return Request();
    }

    public override void ResponseJson(string json, T_USER_DATA player)
    {
        ResponseJson(json);
        if (m_PresentCount > 0)
        {
            player.ResponseJson(json);
        }

        m_PresentList.ForEach(present => present.JsonToArray());
    }
}
