namespace Quillmoor.Server.Tests;

public class RankingTests(ServerFixture fixture) : IClassFixture<ServerFixture>
{
    [Fact]
    public async Task On_monday_morning_the_season_ends_with_promotions_and_rewards()
    {
        using var client = fixture.NewClient();
        await client.Register();
        Assert.Equal("2026-05-25 04:00:00", (await client.Call("BattleSeasonTime"))["m_RewardDatetime"]);

        // Cedar alone stands in the third rank, whose better half goes up.
        fixture.Clock.Now = new DateTime(2026, 5, 25, 4, 0, 0);
        Assert.Equal("2026-06-01 04:00:00", (await client.Call("BattleSeasonTime"))["m_RewardDatetime"]);
        var profile = (await client.Call("UserProfile", ("mod", "Profile"), ("id", 3)))["m_ProfileUser"]!["m_T_ARENA_RANK"]!;
        Assert.Equal((4, 0, 3, 1, 400), (
            (int)profile["m_RankID"]!, (int)profile["m_Point"]!,
            (int)profile["m_LastSeasonRank"]!, (int)profile["m_LastSeasonRanking"]!, (int)profile["m_LastSeasonPoint"]!));

        var ranking = await client.Call("UserRanking", ("mod", "Top"), ("id", 3), ("tp", 1));
        Assert.Equal("Cedar", ranking["m_RankingList"]![0]!["m_T_USER_PROFILE"]!["m_DisplayName"]);
    }
}
