namespace Quillmoor.Records;

/// <summary>The products of the shop, by tab.</summary>
public sealed class SERVER_TASK_SHOP_DICT() : AnswerTask("Shop", "List")
{
    public List<SHOP_DATA> m_ShopList_ENERGY = [];
    public List<SHOP_DATA> m_ShopList_COIN = [];
    public List<SHOP_DATA> m_ShopList_CHIP = [];
    public List<SHOP_DATA> m_ShopList_SPECIAL = [];

    /// <summary>Products of all tabs that are shown as banners.</summary>
    public List<SHOP_DATA> m_ShopList_BANNER { get; private set; } = [];

    public Dictionary<eShopType, List<SHOP_DATA>> GetShopDict() => new()
    {
        [eShopType.NONE] = m_ShopList_BANNER,
        [eShopType.ENERGY] = m_ShopList_ENERGY,
        [eShopType.COIN] = m_ShopList_COIN,
        [eShopType.CHIP] = m_ShopList_CHIP,
        [eShopType.SPECIAL] = m_ShopList_SPECIAL
    };

    public override void ResponseJson(string json)
    {
        base.ResponseJson(json);
        m_ShopList_ENERGY = Sort(m_ShopList_ENERGY);
        m_ShopList_COIN = Sort(m_ShopList_COIN);
        m_ShopList_CHIP = Sort(m_ShopList_CHIP);
        m_ShopList_SPECIAL = Sort(m_ShopList_SPECIAL);

        List<SHOP_DATA> all = [.. m_ShopList_ENERGY, .. m_ShopList_COIN, .. m_ShopList_CHIP, .. m_ShopList_SPECIAL];
        all.ForEach(product => product.m_M_SHOP.JsonToArray());
        m_ShopList_BANNER =
        [
            .. all.Where(product => product.m_M_SHOP.GetAttr_Banner() > 0)
                .OrderBy(product => product.m_M_SHOP.m_ShopType)
                .ThenByDescending(product => product.m_M_SHOP.GetAttr_Banner())
                .ThenByDescending(product => product.m_M_SHOP.GetAttr_Sort())
                .ThenBy(product => product.m_M_SHOP.m_ShopID)
        ];
    }

    private static List<SHOP_DATA> Sort(List<SHOP_DATA> products) =>
    [
        .. products.OrderBy(product => product.m_M_SHOP.m_ShopType)
            .ThenBy(product => product.m_M_SHOP.GetAttr_Category())
            .ThenByDescending(product => product.m_M_SHOP.GetAttr_Sort())
            .ThenBy(product => product.m_M_SHOP.m_ShopID)
    ];
}
