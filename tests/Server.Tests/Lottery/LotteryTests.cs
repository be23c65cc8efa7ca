using Quillmoor.Records;

namespace Quillmoor.Server.Tests;

public class LotteryTests(ServerFixture fixture) : IClassFixture<ServerFixture>
{
    [Fact]
    public async Task Every_draw_puts_a_stamp_on_the_card()
    {
        using var client = await fixture.NewPlayer();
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
    public async Task A_draw_repeated_after_a_server_restart_costs_once_and_brings_the_same()
    {
        using var client = await fixture.NewPlayer();
        var draw = client.Body("Gacha", ("mod", "Buy"), ("id", 1), ("tp", 1));
        var lost = await client.Send(draw);
        using var other = await fixture.NewPlayer("Other");
        await other.Call("Gacha", ("mod", "Buy"), ("id", 1), ("tp", 0));
        await fixture.Restart();

        using var later = fixture.NewClient();
        (later.UserID, later.Session) = (client.UserID, client.Session);
        Assert.Equal(lost.Data, (await later.Send(draw)).Data);
        Assert.Equal(50 - 40, (await later.Call("LoadUser")).Item(ITEM_ID.ENERGY_FREE));
    }

    [Fact]
    public async Task All_capsules_of_a_set_are_full_although_the_first_ones_use_up_the_units()
    {
        using var client = await fixture.NewPlayer();
        var draw = await client.Call("Gacha", ("mod", "Buy"), ("id", 3), ("tp", 0));
        Assert.Equal(10, draw["m_RewardList"]!.Count());
    }
}
