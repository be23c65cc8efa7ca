namespace Quillmoor.Records;

/// <summary>Buys a product.</summary>
public sealed class SERVER_TASK_SHOP : PlayerTask
{
    public List<M_REWARD_APPLY> m_RewardBindList = [];
    public SHOP_DATA? m_ShopData;

    public SERVER_TASK_SHOP(int shopID, int count) : base("Shop", "Buy")
    {
        SetParam(AppConfigParam.ID, shopID);
        SetParam(AppConfigParam.NUM, count);
    }

    public override void ResponseJson(string json)
    {
        base.ResponseJson(json);
        m_ShopData?.m_M_SHOP.JsonToArray();
    }
}
