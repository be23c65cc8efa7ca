namespace Quillmoor.Records.Tests;

[Collection(SharedTables.Name)]
public sealed class ShopCheckTests : IDisposable
{
    private const int Normal = 40;
    private const int DaysPack = 700;
    private const int GiftPack = 701;

    private readonly Func<DateTime> _clock = RecordContext.Now;
    private readonly T_USER_DATA _user = new() { m_T_ITEM = [new T_ITEM { m_ItemID = ITEM_ID.COIN, m_Num = 10 }] };

    public ShopCheckTests()
    {
        RecordContext.Now = () => new DateTime(2020, 1, 26, 12, 0, 0);
        M_ITEM_DICT.Instance.InitList(
        [
            new M_ITEM { m_ItemID = Normal, m_Max = 99 },
            new M_ITEM { m_ItemID = ITEM_ID.ENERGY_PAY_NOW, m_Max = 99 },
            new M_ITEM { m_ItemID = DaysPack, m_Max = 3, m_Attr = (int)ITEM_TYPE.DAYSPACK, m_Request_Num = 30, m_TypeValue = 5 },
            new M_ITEM { m_ItemID = GiftPack, m_Attr = (int)ITEM_TYPE.GIFTPACK }
        ]);
    }

    public void Dispose()
    {
        RecordContext.Now = _clock;
        M_ITEM_DICT.Instance.InitList([]);
    }

    private static SHOP_DATA Product(int price = 3, int attr = 1, int limit = 0, int bought = 0, int reset = 0) => new()
    {
        m_M_SHOP = new M_SHOP
        {
            m_ConsumeItem = ITEM_ID.COIN,
            m_ConsumeNum = price,
            m_Attr = attr,
            m_BlockNum = limit,
            m_ResetEnergy = reset
        },
        m_T_BLOCK = new T_BLOCK { m_Value = bought }
    };

    private static SHOP_DATA Containing(eApplyType type, int id, int num)
    {
        var product = Product();
        product.m_M_SHOP.m_ApplyTypeArray = [type];
        product.m_M_SHOP.m_ApplyIDArray = [id];
        product.m_M_SHOP.m_ApplyNumArray = [num];
        return product;
    }

    private void Hold(int itemID, int num, string since = "") =>
        _user.SwapHaveItem(new T_ITEM { m_ItemID = itemID, m_Num = num, m_ExpireDatetime = since });

    [Theory]
    [InlineData(4, 0, 0, "2020-01-20 00:00:00", false)]
    [InlineData(5, 0, 0, "2020-01-20 00:00:00", true)]
    [InlineData(5, 2, 2, "2020-01-20 00:00:00", false)]
    [InlineData(5, 2, 1, "2020-01-20 00:00:00", true)]
    [InlineData(5, 0, 0, "2020-01-27 00:00:00", false)]
    public void Products_are_on_sale_by_rank_date_and_limit(int rank, int limit, int bought, string start, bool onSale)
    {
        var product = Product(limit: limit, bought: bought);
        product.m_M_SHOP.m_Rank = 5;
        product.m_M_SHOP.m_StartDatetime = start;
        Assert.Equal(onSale, product.IsProductLineup(rank, _user));
    }

    public static TheoryData<SHOP_DATA, eShopCheck, int> PricesAndLimits => new()
    {
        { Product(), eShopCheck.NONE, 3 },
        { Product(attr: 0), eShopCheck.NONE, 1 },
        { Product(price: 11), eShopCheck.NOT_PRICE, 0 },
        { Product(price: 0), eShopCheck.NOT_PRICE, 0 },
        { Product(limit: 5, bought: 4), eShopCheck.NONE, 1 },
        { Product(limit: 5, bought: 5), eShopCheck.BLOCK, 0 },
        { Product(limit: 5, bought: 5, reset: 10), eShopCheck.RESET_BLOCK, 0 }
    };

    [Theory]
    [MemberData(nameof(PricesAndLimits), DisableDiscoveryEnumeration = true)]
    public void Price_and_limit_decide_how_often_a_product_can_be_bought(SHOP_DATA product, eShopCheck check, int max)
    {
        var result = _user.CheckShopBuy(product);
        Assert.Equal((check, max), (result.m_Check, result.m_BuyMax));
    }

    [Theory]
    [InlineData(eApplyType.ITEM, Normal, 5, eShopCheck.OVER_ITEM, 0)]
    [InlineData(eApplyType.ITEM, Normal, 1, eShopCheck.NONE, 1)]
    [InlineData(eApplyType.ITEM, ITEM_ID.ENERGY_PAY, 45, eShopCheck.NONE, 2)]
    [InlineData(eApplyType.ITEM, GiftPack, 500, eShopCheck.NONE, 3)]
    [InlineData(eApplyType.ITEM, 999, 1, eShopCheck.NOT_PRICE, 3)]
    [InlineData(eApplyType.UNIT, 7, 1, eShopCheck.OVER_UNIT, 0)]
    [InlineData(eApplyType.UNIT, 8, 1, eShopCheck.NONE, 1)]
    public void Products_that_exceed_a_limit_arent_sold(eApplyType type, int id, int num, eShopCheck check, int max)
    {
        Hold(Normal, 98);
        _user.m_T_UNIT = [new T_UNIT_DATA { m_UnitID = 7 }];
        var result = _user.CheckShopBuy(Containing(type, id, num));
        Assert.Equal((check, max), (result.m_Check, result.m_BuyMax));
    }

    [Theory]
    [InlineData("2020-01-01 00:00:00", 5, eShopCheck.NONE)]
    [InlineData("2020-01-02 13:00:00", 7, eShopCheck.TIME_NG)]
    [InlineData("", -1, eShopCheck.NONE)]
    public void A_days_pack_can_be_renewed_in_its_last_days(string since, int remain, eShopCheck check)
    {
        Hold(DaysPack, 1, since);
        var product = Containing(eApplyType.ITEM, DaysPack, 1);

        Assert.Equal(remain, T_USER_DATA.GetDaysPackRemain(_user.CheckShopDaysPack(product), null));
        var result = _user.CheckShopBuy(product);
        Assert.Equal(check, result.m_Check);
        Assert.Equal(check == eShopCheck.TIME_NG ? (5, remain) : (0, 0), (result.m_FrontDays, result.m_RemainDays));
    }

    [Theory]
    [InlineData(Normal, 1, true)]
    [InlineData(Normal, 2, false)]
    [InlineData(GiftPack, 1000, true)]
    [InlineData(999, 1, false)]
    public void A_present_must_fit_below_the_limit(int itemID, int num, bool fits)
    {
        Hold(Normal, 98);
        var present = new T_PRESENT { m_ApplyTypeArray = [eApplyType.ITEM], m_ApplyIDArray = [itemID], m_ApplyNumArray = [num] };
        Assert.Equal(fits, _user.CheckPresent(present));
    }
}
