namespace Quillmoor.Records;

/// <summary>Claims a present, or all presents of a page.</summary>
public sealed class SERVER_TASK_PRESENT_DATA() : AnswerTask("Present")
{
    /// <summary>Used instead of a present's number.</summary>
    public const int WholePage = -1;

    public PAGE_DATA m_PageData = new();

    /// <summary>The page afterwards; null if the server doesn't repeat it.</summary>
    public List<PRESENT_DATA>? m_PresentList;

    public List<M_REWARD_APPLY> m_RewardList = [];
    public bool m_IsPresentBatch;

    /// <summary>Number of presents claimed.</summary>
    public int m_PresentCount;

    /// <summary>Number of presents that would exceed the player's item limits.</summary>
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

        m_PresentList?.ForEach(present => present.JsonToArray());
    }
}
