namespace Quillmoor.Records;

/// <summary>A page of the present box.</summary>
public sealed class SERVER_TASK_PRESENT_LIST() : AnswerTask("Present")
{
    public List<PRESENT_DATA> m_PresentList = [];
    public PAGE_DATA m_PageData = new();
    public bool m_IsPresentBatch;

    public bool RequestList(int tab, int page)
    {
        SetParam(AppConfigParam.MODE, "List");
        SetParam(AppConfigParam.TYPE, tab);
        SetParam(AppConfigParam.PAGE_NUM, page);
        return Request();
    }

    public override void ResponseJson(string json)
    {
        base.ResponseJson(json);
        m_PresentList.ForEach(present => present.JsonToArray());
    }
}
