namespace Quillmoor.Records;

/// <summary>The open lotteries.</summary>
public sealed class SERVER_TASK_GACHA_LIST() : AnswerTask("Gacha")
{
    public List<GACHA_DETAIL> m_GachaDetailList = [];

    public bool RequestGacha()
    {
        SetParam(AppConfigParam.MODE, "List");
        return Request();
    }

    public override void ResponseJson(string json)
    {
        base.ResponseJson(json);
        m_GachaDetailList.ForEach(lottery => lottery.JsonToArray());
    }
}
