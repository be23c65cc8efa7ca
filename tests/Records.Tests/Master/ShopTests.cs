namespace Quillmoor.Records.Tests;

[Collection(SharedTables.Name)]
public sealed class ShopTests : IDisposable
{
    private readonly Func<DateTime> _clock = RecordContext.Now;

    public void Dispose()
    {
        RecordContext.Now = _clock;
        M_ITEM_DICT.Instance.InitList([]);
    }

    private static M_SHOP Product(string types, string ids, string nums)
    {
        var product = new M_SHOP { m_ApplyTypeJson = types, m_ApplyIDJson = ids, m_ApplyNumJson = nums, m_Comment_JP = "" };
        product.JsonToArray();
        return product;
    }

    [Fact]
    public void Paid_and_free_energy_count_as_one_product()
    {
        var pack = Product("[10,10,10]", "[110,120,30]", "[100,20,1000]");
        var energy = pack.GetEnergyPayAndFree();

        Assert.Equal((2, true, false, true), (pack.GetArrayCount(), pack.IsSetPack, pack.IsEnergyOnly, pack.InEnergyPack));
        Assert.Equal((100, 20), (energy.m_Pay, energy.m_Free));
        Assert.True(Product("[10,10]", "[110,120]", "[1,1]").IsEnergyOnly);
        Assert.False(Product("[10]", "[110]", "[1]").IsEnergyOnly);
    }

    [Theory]
    [InlineData("2026-03-01 09:59:59", false)]
    [InlineData("2026-03-01 10:00:00", true)]
    [InlineData("2026-03-02 12:00:00", false)]
    [InlineData("2026-03-03 23:59:59", false)]
    [InlineData("2026-03-04 00:00:00", true)]
    public void A_cyclic_product_is_offered_from_midnight(string now, bool offered)
    {
        RecordContext.Now = () => DateTime.Parse(now);

        Assert.Equal(offered, new M_SHOP { m_CycleDay = 3, m_StartDatetime = "2026-03-01 10:00:00" }.IsCheckDay());
    }

    [Fact]
    public void A_product_without_a_comment_lists_what_it_gives()
    {
        M_ITEM_DICT.Instance.InitList([new M_ITEM { m_ItemID = 30, m_Name_JP = "コイン" }]);

        Assert.Equal("コイン x5\nnot item =31\n??? x1", Product("[10,10,100]", "[30,31,1]", "[5,1,1]").GetCommentText());
    }
}
