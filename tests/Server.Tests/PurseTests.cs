using Newtonsoft.Json.Linq;
using Quillmoor.Records;

namespace Quillmoor.Server.Tests;

/// <summary>What players pay and get: shop, capsules, bonuses, missions, presents.</summary>
public class PurseTests(ServerFixture fixture) : IClassFixture<ServerFixture>
{
    [Fact]
    public async Task A_purchase_whose_answer_was_lost_costs_once_and_limits_hold()
    {
        using var client = fixture.NewClient();
        await client.Register();
        var purchase = client.Body("Shop", ("mod", "Buy"), ("id", 1), ("num", 1));
        var answers = await Task.WhenAll(client.Send(purchase), client.Send(purchase), client.Send(purchase));
        Assert.All(answers, answer => Assert.Equal(answers[0].Data, answer.Data));

        var state = await client.Call("LoadUser");
        Assert.Equal(1000 - 100, state.Item(ITEM_ID.COIN));
        Assert.Equal(50 + 10, state.Item(ITEM_ID.ENERGY_FREE));

        Assert.Equal((int)eRefusal.NOT_NOW, await client.Refusal("Shop", ("mod", "Buy"), ("id", 1), ("num", 1)));
        var reset = await client.Call("Shop", ("mod", "Reset"), ("id", 1));
        Assert.Equal(55, reset["m_T_ITEM_ENERGY_FREE"]!["m_Num"]);
        await client.Call("Shop", ("mod", "Buy"), ("id", 1), ("num", 1));
        await client.Call("Shop", ("mod", "Reset"), ("id", 1));
        Assert.Equal(55 + 10 - 10, (await client.Call("LoadUser")).Item(ITEM_ID.ENERGY_FREE));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(-5)]
    [InlineData(101)]
    [InlineData(int.MaxValue)]
    public async Task Impossible_numbers_can_not_be_bought(int count)
    {
        using var client = fixture.NewClient();
        await client.Register();
        Assert.Equal((int)eRefusal.NOT_NOW, await client.Refusal("Shop", ("mod", "Buy"), ("id", 2), ("num", count)));
        Assert.Equal(1000, (await client.Call("LoadUser")).Item(ITEM_ID.COIN));
    }

    [Fact]
    public async Task Copies_of_a_unit_raise_its_class_and_surplus_ones_become_quills()
    {
        using var client = fixture.NewClient();
        await client.Register();
        var draw = await client.Call("Gacha", ("mod", "Buy"), ("id", 1), ("tp", 1));
        Assert.Equal(10, draw["m_RewardList"]!.Count());
        Assert.Equal((int)eApplyType.UNIT, draw["m_RewardList"]![0]!["m_ApplyType"]);
        Assert.Equal([500, 500, 500, 500, 500, 30002], draw["m_RewardList"]!.Skip(1).Take(6).Select(reward => (int)reward["m_ApplyID"]!));

        // The unit begins in class 2 and needs 5 copies for class 3, which is the last.
        Assert.Equal(3, draw.Unit(109)["m_ClassID"]);
        Assert.Equal(0, draw.Unit(109)["m_Overlap"]);
        Assert.Equal(4, draw.Item(30002));
        Assert.Equal(50 - 40, draw.Item(ITEM_ID.ENERGY_FREE));
    }

    [Fact]
    public async Task Every_press_puts_a_stamp_on_the_card()
    {
        using var client = fixture.NewClient();
        await client.Register();
        var stamps = new List<(int Item, int Card, int Place)>();
        for (var i = 0; i < 4; i++)
        {
            var draw = await client.Call("Gacha", ("mod", "Buy"), ("id", 1), ("tp", 0));
            var counter = draw["m_GachaData"]!["m_T_BLOCK"]!;
            stamps.Add(((int)draw["m_StampList"]![0]!["m_ApplyID"]!, (int)counter["m_Step"]!, (int)counter["m_Reference"]!));
        }

        Assert.Equal([(30, 0, 1), (120, 1, 0), (40, 2, 0), (30, 2, 1)], stamps);
    }

    [Fact]
    public async Task Each_game_day_brings_one_stamp_on_the_bonus_sheets()
    {
        using var client = fixture.NewClient();
        var now = fixture.Clock.Now;
        var state = await client.Register();
        Assert.True(HasNews(state, NewsFlag.LoginBonus) && HasNews(state, NewsFlag.StartDash) && !HasNews(state, NewsFlag.Campaign));

        var first = await client.Call("LoginBonus", ("mod", "LoginList"));
        Assert.Equal(1000 + 200, first.Item(ITEM_ID.COIN));
        Assert.Equal(1, first["m_LoginBonusList"]![0]!["m_T_BLOCK"]!["m_Value"]);
        Assert.Single(first["m_StartDashBonusList"]!);
        Assert.False(HasNews(first, NewsFlag.LoginBonus));
        Assert.Empty((await client.Call("LoginBonus", ("mod", "LoginList")))["m_LoginBonusList"]!);

        fixture.Clock.Now = now.Date.AddDays(1).AddHours(4);
        Assert.True(HasNews(await client.Login(), NewsFlag.LoginBonus));
        var second = await client.Call("LoginBonus", ("mod", "LoginList"));
        Assert.Equal(1, second["m_LoginBonusList"]![0]!["m_T_BLOCK"]!["m_Reference"]);
        Assert.Empty(second["m_StartDashBonusList"]!);
        fixture.Clock.Now = now;
    }

    [Fact]
    public async Task The_chest_fills_in_four_hours_and_no_more_than_twice()
    {
        using var client = fixture.NewClient();
        var now = fixture.Clock.Now;
        await client.Register();
        await client.Call("LoginBonus", ("mod", "TimeBonus"));
        Assert.Equal((int)eRefusal.NOT_NOW, await client.Refusal("LoginBonus", ("mod", "TimeBonus")));

        fixture.Clock.Now = now.AddDays(2);
        await client.Call("LoginBonus", ("mod", "TimeBonus"));
        Assert.Equal(1000 + 150, (await client.Call("LoginBonus", ("mod", "TimeBonus"))).Item(ITEM_ID.COIN));
        Assert.Equal((int)eRefusal.NOT_NOW, await client.Refusal("LoginBonus", ("mod", "TimeBonus")));
        fixture.Clock.Now = now;
    }

    [Fact]
    public async Task Stars_come_back_every_hour_up_to_their_cap()
    {
        using var client = fixture.NewClient();
        var now = fixture.Clock.Now;
        await client.Register();
        fixture.Clock.Now = now.AddMinutes(150);
        Assert.Equal(7, (await client.Call("LoadUser")).Item(ITEM_ID.STAR));
        fixture.Clock.Now = now.AddMinutes(180);
        Assert.Equal(8, (await client.Call("LoadUser")).Item(ITEM_ID.STAR));
        fixture.Clock.Now = now.AddDays(1);
        Assert.Equal(10, (await client.Call("LoadUser")).Item(ITEM_ID.STAR));
        fixture.Clock.Now = now;
    }

    [Fact]
    public async Task A_pack_of_days_brings_a_present_each_day_until_it_has_run_out()
    {
        using var client = fixture.NewClient();
        var now = fixture.Clock.Now;
        await client.Register();
        await client.Call("Shop", ("mod", "Buy"), ("id", 3), ("num", 1));
        for (var day = 1; day <= 5; day++)
        {
            fixture.Clock.Now = now.AddDays(day);
            await client.Login();
        }

        var presents = await client.Call("Present", ("mod", "List"), ("tp", 0), ("pg", 0));
        Assert.Equal(3, presents["m_PresentList"]!.Count());
        var taken = await client.Call("Present", ("mod", "Receive"), ("tp", 0), ("id", -1), ("pg", 0));
        Assert.Equal((3, 0), ((int)taken["m_PresentCount"]!, (int)taken["m_PresentError"]!));
        Assert.Equal(50 + 60, taken.Item(ITEM_ID.ENERGY_FREE));
        Assert.Empty(taken["m_PresentList"]!);
        Assert.Equal(3, (await client.Call("Present", ("mod", "List"), ("tp", 1), ("pg", 0)))["m_PresentList"]!.Count());
        fixture.Clock.Now = now;
    }

    private static bool HasNews(JObject state, int bit) => ((uint)state["m_T_USER_PROFILE"]!["m_NewsFlag"]! & (1u << bit)) != 0;
}
