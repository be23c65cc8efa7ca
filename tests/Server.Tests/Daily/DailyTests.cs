using Newtonsoft.Json.Linq;
using Quillmoor.Records;

namespace Quillmoor.Server.Tests;

public class DailyTests(ServerFixture fixture) : IClassFixture<ServerFixture>
{
    private readonly DateTime _now = fixture.Clock.Reset();

    [Fact]
    public async Task Each_game_day_brings_one_stamp_on_the_bonus_sheets()
    {
        using var client = fixture.NewClient();
        var state = await client.Register();
        Assert.True(HasNews(state, NewsFlag.LoginBonus) && HasNews(state, NewsFlag.StartDash) && !HasNews(state, NewsFlag.Campaign));

        var first = await client.Call("LoginBonus", ("mod", "LoginList"));
        Assert.Equal(1000 + 200, first.Item(ITEM_ID.COIN));
        Assert.Equal(1, first["m_LoginBonusList"]![0]!["m_T_BLOCK"]!["m_Value"]);
        Assert.Single(first["m_StartDashBonusList"]!);
        Assert.False(HasNews(first, NewsFlag.LoginBonus));
        Assert.Empty((await client.Call("LoginBonus", ("mod", "LoginList")))["m_LoginBonusList"]!);

        fixture.Clock.Now = _now.Date.AddDays(1).AddHours(4);
        Assert.True(HasNews(await client.Login(), NewsFlag.LoginBonus));
        var second = await client.Call("LoginBonus", ("mod", "LoginList"));
        Assert.Equal(1, second["m_LoginBonusList"]![0]!["m_T_BLOCK"]!["m_Reference"]);
        Assert.Empty(second["m_StartDashBonusList"]!);
    }

    [Fact]
    public async Task The_chest_fills_in_four_hours_and_no_more_than_twice()
    {
        using var client = fixture.NewClient();
        await client.Register();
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
        using var client = fixture.NewClient();
        await client.Register();
        fixture.Clock.Now = _now.AddMinutes(150);
        Assert.Equal(7, (await client.Call("LoadUser")).Item(ITEM_ID.STAR));
        fixture.Clock.Now = _now.AddMinutes(180);
        Assert.Equal(8, (await client.Call("LoadUser")).Item(ITEM_ID.STAR));
        fixture.Clock.Now = _now.AddDays(1);
        Assert.Equal(10, (await client.Call("LoadUser")).Item(ITEM_ID.STAR));
    }

    [Fact]
    public async Task A_letter_waits_once_on_its_day()
    {
        using var client = fixture.NewClient();
        await client.Register();
        const int day = 7;
        for (var i = 1; i < day; i++)
        {
            Assert.False(HasNews(await client.Login(), NewsFlag.Present));
            fixture.Clock.Now = _now.AddDays(i);
            await client.Login();
        }

        Assert.True(HasNews(await client.Login(), NewsFlag.Present));
        Assert.Single((await client.Call("Present", ("mod", "List"), ("tp", 0), ("pg", 0)))["m_PresentList"]!);
    }

    [Fact]
    public async Task News_are_told_once_and_stalls_with_new_goods_too()
    {
        using var client = fixture.NewClient();
        var state = await client.Register();
        Assert.Equal((false, false), (HasNews(state, NewsFlag.Information), HasNews(state, NewsFlag.ShopSpecial)));

        fixture.Clock.Now = _now.AddDays(1);
        state = await client.Login();
        Assert.Equal((true, true, false), (HasNews(state, NewsFlag.Information), HasNews(state, NewsFlag.ShopSpecial), HasNews(state, NewsFlag.ShopEnergy)));

        await client.Call("UserProfile", ("mod", "m_NewsFlag"), ("id", NewsFlag.Information), ("tp", 0));
        await client.Call("UserProfile", ("mod", "m_NewsFlag"), ("id", NewsFlag.ShopSpecial), ("tp", 0));
        fixture.Clock.Now = _now.AddDays(2);
        state = await client.Login();
        Assert.Equal((false, false), (HasNews(state, NewsFlag.Information), HasNews(state, NewsFlag.ShopSpecial)));
    }

    private static bool HasNews(JObject state, int bit) => ((uint)state["m_T_USER_PROFILE"]!["m_NewsFlag"]! & (1u << bit)) != 0;
}
