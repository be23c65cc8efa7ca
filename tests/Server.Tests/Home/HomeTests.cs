using Quillmoor.Records;
using static Quillmoor.Records.NewsFlag;

namespace Quillmoor.Server.Tests;

public class HomeTests(ServerFixture fixture) : IClassFixture<ServerFixture>
{
    private readonly DateTime _now = fixture.Clock.Reset();

    [Fact]
    public async Task The_chest_fills_in_four_hours_and_no_more_than_twice()
    {
        using var client = await fixture.NewPlayer();
        await client.Call("LoginBonus", ("mod", "TimeBonus"));
        Assert.Equal((int)eRefusal.NOT_NOW, await client.Refusal("LoginBonus", ("mod", "TimeBonus")));

        fixture.Clock.Now = _now.AddDays(2);
        await client.Call("LoginBonus", ("mod", "TimeBonus"));
        Assert.Equal(1000 + 150, (await client.Call("LoginBonus", ("mod", "TimeBonus"))).Item(ITEM_ID.COIN));
        Assert.Equal((int)eRefusal.NOT_NOW, await client.Refusal("LoginBonus", ("mod", "TimeBonus")));
    }

    [Fact]
    public async Task Stars_come_back_every_hour_up_to_their_cap()
    {
        using var client = await fixture.NewPlayer();
        fixture.Clock.Now = _now.AddMinutes(150);
        Assert.Equal(7, (await client.Call("LoadUser")).Item(ITEM_ID.STAR));
        fixture.Clock.Now = _now.AddMinutes(180);
        Assert.Equal(8, (await client.Call("LoadUser")).Item(ITEM_ID.STAR));
        fixture.Clock.Now = _now.AddDays(1);
        Assert.Equal(10, (await client.Call("LoadUser")).Item(ITEM_ID.STAR));
    }

    /// <summary>The stars at noon, the hours without a call, and what is spent or added then.</summary>
    [Theory]
    [InlineData(1, 1, -2, 0)]
    [InlineData(7, 3, 5, 15)]
    [InlineData(12, 3, -4, 8)]
    public void Recovered_stars_count_wherever_stars_are_read(int held, double hours, int change, int expected)
    {
        var player = new Player { Data = { m_T_ITEM = [new T_ITEM { m_ItemID = ITEM_ID.STAR, m_Num = held, m_ExpireDatetime = DateText.Write(_now) }] } };
        fixture.Clock.Now = _now.AddHours(hours);
        if (change < 0)
        {
            Holdings.Pay(player, ITEM_ID.STAR, -change);
        }
        else
        {
            Holdings.Add(player, ITEM_ID.STAR, change);
        }

        Assert.Equal(expected, Holdings.CountOf(player, ITEM_ID.STAR));

        // If all stars were back before paying, the next one takes a full hour.
        fixture.Clock.Now += TimeSpan.FromMinutes(59);
        Assert.Equal(expected, Holdings.CountOf(player, ITEM_ID.STAR));
    }

    [Theory]
    [InlineData(9)]
    [InlineData(2 * 24)]
    [InlineData(364 * 24)]
    public async Task After_a_visit_with_the_clock_ahead_nobody_waits_longer_than_usual(int hoursAhead)
    {
        fixture.Clock.Now = _now.AddHours(hoursAhead);
        using var client = await fixture.NewPlayer();
        await client.Call("LoginBonus", ("mod", "TimeBonus"));
        await client.Call("Friend", ("mod", "RequestItem"), ("id", 10011));
        await client.Call("Friend", ("mod", "Push"), ("id", 1));
        await client.Call("Friend", ("mod", "Touch"));
        var stars = (await client.Call("LoadUser")).Item(ITEM_ID.STAR);

        fixture.Clock.Now = _now;
        await client.Login();
        fixture.Clock.Now = _now.AddHours(4);
        await client.Call("LoginBonus", ("mod", "TimeBonus"));
        var state = await client.Call("LoadUser");
        Assert.Equal(stars + 4, state.Item(ITEM_ID.STAR));
        Assert.Equal(DateText.Write(_now), state["m_T_REQUEST_ITEM"]!["m_RequestDatetime"]);
        fixture.Clock.Now = _now.AddHours(8);
        Assert.Equal(1, (await client.Call("Friend", ("mod", "Touch")))["m_HighTouchNum"]);
    }

    [Fact]
    public async Task News_and_new_goods_are_announced_once()
    {
        using var client = fixture.NewClient();
        var state = await client.Register();
        Assert.Equal((false, false), (state.HasNews(NEWS_FLAG_INFOMATION), state.HasNews(NEWS_FLAG_SHOP_SPECIAL)));

        fixture.Clock.Now = _now.AddDays(1);
        state = await client.Login();
        Assert.Equal(
            (true, true, false),
            (state.HasNews(NEWS_FLAG_INFOMATION), state.HasNews(NEWS_FLAG_SHOP_SPECIAL), state.HasNews(NEWS_FLAG_SHOP_ENERGY)));

        await client.Call("UserProfile", ("mod", "m_NewsFlag"), ("id", NEWS_FLAG_INFOMATION), ("tp", 0));
        await client.Call("UserProfile", ("mod", "m_NewsFlag"), ("id", NEWS_FLAG_SHOP_SPECIAL), ("tp", 0));
        fixture.Clock.Now = _now.AddDays(2);
        state = await client.Login();
        Assert.Equal((false, false), (state.HasNews(NEWS_FLAG_INFOMATION), state.HasNews(NEWS_FLAG_SHOP_SPECIAL)));
    }
}
