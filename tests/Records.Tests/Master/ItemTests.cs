namespace Quillmoor.Records.Tests;

public class ItemTests
{
    [Fact]
    public void An_items_attribute_digits_define_its_type()
    {
        var item = new M_ITEM { m_Attr = 12345 };

        Assert.Equal((ITEM_TYPE.GIFTPACK, true, true, 12), (item.GetItemType(), item.IsDisp, item.IsMaxStop, item.GetAnimNo()));
        Assert.False(new M_ITEM { m_Attr = 12005 }.IsMaxStop);
    }

    [Theory]
    [InlineData(5001, 1, 5)]
    [InlineData(5007, 7, 5)]
    [InlineData(7, 7, 10)]
    [InlineData(0, 1, 10)]
    public void A_donation_gives_and_takes_at_least_one(int value, int given, int taken)
    {
        var item = new M_ITEM { m_TypeValue = value };

        Assert.Equal((given, taken), (item.GetDonationRewardNum(), item.GetDonationItemNum()));
    }

    [Fact]
    public void Loading_the_table_parses_its_item_packs()
    {
        var packs = new M_ITEM_REWARD_DICT();
        packs.ResponseJson("""{"TABLE_LIST":[{"m_ItemID":7,"m_ApplyTypeJson":"[10,20]","m_ApplyIDJson":"[30,5]","m_ApplyNumJson":"[100,1]"}]}""");

        var pack = packs.Find(7)!;
        Assert.Equal([eApplyType.ITEM, eApplyType.UNIT], pack.m_ApplyTypeArray);
        Assert.Equal([30, 5], pack.m_ApplyIDArray);
        Assert.Equal([100, 1], pack.m_ApplyNumArray);
    }

    [Theory]
    [InlineData(eApplyType.GROUP_SET, 1, 10, true)]
    [InlineData(eApplyType.ITEM, 11, 11, false)]
    [InlineData(eApplyType.ITEM, 1, 1, false)]
    [InlineData(eApplyType.ITEM, 3, 10, false)]
    public void A_draw_button_shows_its_number_of_capsules(eApplyType type, int num, int capsules, bool balloon)
    {
        var lottery = new M_GACHA { m_ApplyTypeArray = [type], m_ApplyNumArray = [num] };

        Assert.Equal((capsules, balloon), (lottery.GetGachaNum(0), lottery.IsFukidashi(0)));
    }
}
