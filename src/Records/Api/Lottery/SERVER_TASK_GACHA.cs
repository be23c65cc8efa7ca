namespace Quillmoor.Records;

/// <summary>Draws from a lottery.</summary>
public sealed class SERVER_TASK_GACHA() : PlayerTask("Gacha", "Buy")
{
    public List<M_REWARD_APPLY> m_RewardList = [];
    public List<M_REWARD_APPLY> m_BonusList = [];
    public List<M_REWARD_APPLY> m_PickupList = [];
    public List<M_REWARD_APPLY> m_StampList = [];
    public GACHA_DATA? m_GachaData;
    public int m_StopRemain;

    /// <param name="button">Index of the draw button.</param>
    public bool RequestBuy(int gachaID, int button)
    {
        SetParam(AppConfigParam.ID, gachaID);
        SetParam(AppConfigParam.TYPE, button);
        return Request();
    }

    public override void ResponseJson(string json)
    {
        base.ResponseJson(json);
        m_GachaData?.m_M_GACHA.JsonToArray();
    }
}
