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
        Assert.True(state.HasNews(NewsFlag.LoginBonus) && state.HasNews(NewsFlag.StartDash) && !state.HasNews(NewsFlag.Campaign));

        var first = await client.Call("LoginBonus", ("mod", "LoginList"));
        Assert.Equal(1000 + 200, first.Item(ITEM_ID.COIN));
        Assert.Equal(1, first["m_LoginBonusList"]![0]!["m_T_BLOCK"]!["m_Value"]);
        Assert.Single(first["m_StartDashBonusList"]!);
        Assert.False(first.HasNews(NewsFlag.LoginBonus));
        Assert.Empty((await client.Call("LoginBonus", ("mod", "LoginList")))["m_LoginBonusList"]!);

        fixture.Clock.Now = _now.Date.AddDays(1).AddHours(4);
        Assert.True((await client.Login()).HasNews(NewsFlag.LoginBonus));
        var second = await client.Call("LoginBonus", ("mod", "LoginList"));
        Assert.Equal(1, second["m_LoginBonusList"]![0]!["m_T_BLOCK"]!["m_Reference"]);
        Assert.Empty(second["m_StartDashBonusList"]!);
    }

    [Fact]
    public async Task A_letter_waits_once_on_its_day()
    {
        using var client = await fixture.NewPlayer();
        const int day = 7;
        for (var i = 1; i < day; i++)
        {
            Assert.False((await client.Login()).HasNews(NewsFlag.Present));
            fixture.Clock.Now = _now.AddDays(i);
            await client.Login();
        }

        Assert.True((await client.Login()).HasNews(NewsFlag.Present));
        Assert.Single((await client.Call("Present", ("mod", "List"), ("tp", 0), ("pg", 0)))["m_PresentList"]!);
    }
}
