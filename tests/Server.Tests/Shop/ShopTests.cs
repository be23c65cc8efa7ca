using Quillmoor.Records;

namespace Quillmoor.Server.Tests;

public class ShopTests(ServerFixture fixture) : IClassFixture<ServerFixture>
{
    private readonly DateTime _now = fixture.Clock.Reset();

    [Fact]
    public async Task A_repeated_purchase_costs_once_and_limits_hold()
    {
        using var client = await fixture.NewPlayer();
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

    [Fact]
    public async Task Each_of_several_bought_at_once_is_paid_delivered_and_counted()
    {
        using var client = await fixture.NewPlayer();
        await client.Call("Shop", ("mod", "Buy"), ("id", 7), ("num", 2));
        var state = await client.Call("LoadUser");
        Assert.Equal((1000 - (2 * 10), 6 + 2), (state.Item(ITEM_ID.COIN), state.Item(10011)));
        Assert.Equal((int)eRefusal.NOT_NOW, await client.Refusal("Shop", ("mod", "Buy"), ("id", 7), ("num", 2)));
        await client.Call("Shop", ("mod", "Buy"), ("id", 7), ("num", 1));
    }

    [Fact]
    public async Task The_limit_of_an_expired_product_cannot_be_reset()
    {
        using var client = await fixture.NewPlayer();
        await client.Call("Shop", ("mod", "Buy"), ("id", 6), ("num", 1));
        fixture.Clock.Now = _now.AddHours(7);
        Assert.Equal((int)eRefusal.NOT_NOW, await client.Refusal("Shop", ("mod", "Reset"), ("id", 6)));
        Assert.Equal(50, (await client.Call("LoadUser")).Item(ITEM_ID.ENERGY_FREE));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(-5)]
    [InlineData(101)]
    [InlineData(int.MaxValue)]
    public async Task Invalid_quantities_cannot_be_bought(int count)
    {
        using var client = await fixture.NewPlayer();
        Assert.Equal((int)eRefusal.NOT_NOW, await client.Refusal("Shop", ("mod", "Buy"), ("id", 2), ("num", count)));
        Assert.Equal(1000, (await client.Call("LoadUser")).Item(ITEM_ID.COIN));
    }

    /// <param name="wrongDays">How far the clock is off for one visit in between.</param>
    [Theory]
    [InlineData(true, 0)]
    [InlineData(false, 0)]
    [InlineData(true, -30)]
    [InlineData(true, 365)]
    public async Task A_days_pack_brings_a_present_each_day_until_it_expires(bool startsAnew, int wrongDays)
    {
        using var client = await fixture.NewPlayer();
        await client.Call("Shop", ("mod", "Buy"), ("id", 3), ("num", 1));
        fixture.Clock.Now = _now.AddDays(wrongDays);
        await client.Login();
        for (var day = 1; day <= 5; day++)
        {
            fixture.Clock.Now = _now.AddDays(day);
            await (startsAnew ? client.Login() : client.Call("LoadUser"));
        }

        var presents = await client.Call("Present", ("mod", "List"), ("tp", 0), ("pg", 0));
        Assert.Equal(3, presents["m_PresentList"]!.Count());
        var taken = await client.Call("Present", ("mod", "Receive"), ("tp", 0), ("id", -1), ("pg", 0));
        Assert.Equal((3, 0), ((int)taken["m_PresentCount"]!, (int)taken["m_PresentError"]!));
        Assert.Equal(50 + 60, taken.Item(ITEM_ID.ENERGY_FREE));
        Assert.Empty(taken["m_PresentList"]!);
        Assert.Equal(3, (await client.Call("Present", ("mod", "List"), ("tp", 1), ("pg", 0)))["m_PresentList"]!.Count());
    }

    [Fact]
    public async Task The_next_days_pack_can_be_bought_again_and_again()
    {
        const int length = 3;
        using var client = await fixture.NewPlayer();
        await client.Call("Shop", ("mod", "Buy"), ("id", 3), ("num", 1));
        for (var pack = 1; pack <= 3; pack++)
        {
            await client.Call("Shop", ("mod", "Buy"), ("id", 3), ("num", 1));
            Assert.Equal((int)eRefusal.NOT_NOW, await client.Refusal("Shop", ("mod", "Buy"), ("id", 3), ("num", 1)));
            for (var day = 1; day <= length; day++)
            {
                fixture.Clock.Now = fixture.Clock.Now.AddDays(1);
                await client.Login();
            }
        }

        var presents = (await client.Call("Present", ("mod", "List"), ("tp", 0), ("pg", 0)))["m_PresentList"]!;
        Assert.Equal(3 * length, presents.Count(present => (string?)present["m_T_PRESENT"]!["m_ApplyIDJson"] == $"[{ITEM_ID.ENERGY_FREE}]"));
    }
}
