using Quillmoor.Records;

namespace Quillmoor.Server.Tests;

/// <summary>A new player's first hour with the game's own tables.</summary>
public class WrittenContentTests
{
    [Fact]
    public async Task A_new_player_fights_draws_buys_grows_and_collects_and_keeps_it_all_over_a_restart()
    {
        var fixture = new ServerFixture { Content = ProjectFolder.Content };
        await fixture.InitializeAsync();
        using var client = fixture.NewClient();
        var state = await client.Register();
        Assert.Equal(8, JsonHelper.ArryFromJson(state["m_T_DECK"]![0]!["m_UnitIDJson"]!.ToString()).Distinct().Count());

        var matching = await client.Call(
            "Battle", ("mod", "Matching"), ("id", 10), ("tp", 0), ("broom", "20260520120000_00010001"), ("beid", 0));
        Assert.Equal(8, matching["m_NPCData"]!["m_Deck"]!.Count());

        Assert.NotEmpty((await fixture.Fight(client, eBattleType.ARENA, eBattleResult.WIN))["m_mainRewardData"]!);
        Assert.NotEmpty((await client.Call("UserItem", ("mod", "Capsule"), ("id", 0), ("tp", 0)))["m_RewardData"]!);
        Assert.NotEmpty((await fixture.Fight(client, eBattleType.STORY, eBattleResult.WIN, chapter: 1, episode: 1))["m_mainRewardData"]!);
        Assert.NotEmpty((await client.Call("Story", ("mod", "Scenario"), ("tp", 0), ("bchap", 1), ("bepis", 1)))["m_StoryScenario"]!);

        foreach (var machine in (await client.Call("Gacha", ("mod", "List")))["m_GachaDetailList"]!)
        {
            Assert.NotEmpty(machine["m_RewardList"]!);
        }

        await client.Call("Gacha", ("mod", "Buy"), ("id", 800001), ("tp", 0));
        Assert.NotEmpty((await client.Call("Shop", ("mod", "Buy"), ("id", 101), ("num", 1)))["m_RewardBindList"]!);
        var unit = JsonHelper.ArryFromJson(state["m_T_DECK"]![0]!["m_UnitIDJson"]!.ToString())[0];
        await client.Call("UserUnit", ("id", unit), ("mod", "LevelUp"), ("num", 1));
        Assert.NotEmpty((await client.Call("LoginBonus", ("mod", "LoginList")))["m_LoginBonusList"]!);
        var missions = (await client.Call("Quest", ("mod", "List")))["m_QuestList"]!;
        var reached = missions.Where(
            mission => (int)mission["m_T_BLOCK"]!["m_Value"]! >= (int)mission["m_M_QUEST"]!["m_TypeNumArray"]![0]!);
        var ids = JsonHelper.ArryToJson(reached.Select(mission => (int)mission["m_M_QUEST"]!["m_QuestID"]!));
        Assert.NotEmpty((await client.Call("Quest", ("mod", "StepUp"), ("id", ids)))["m_RewardBindList"]!);

        var before = await client.Call("LoadUser");
        Assert.Equal(2, before.Unit(unit)["m_Level"]);
        await fixture.Restart();
        using var again = fixture.NewClient();
        (again.UserID, again.ConnectionID) = (client.UserID, client.ConnectionID);
        var after = await again.Login();

        // Only the session and the login count differ.
        foreach (var member in new[] { "m_SSID", "m_T_USER_LOGIN" })
        {
            Assert.True(before.Remove(member) && after.Remove(member));
        }

        Assert.Equal(before.ToString(), after.ToString());
        await fixture.DisposeAsync();
    }

    /// <summary>The home shows the victories on the way to the next rank, whoever was beaten.</summary>
    [Fact]
    public async Task A_beginner_who_always_beats_the_same_friend_leaves_the_first_rank()
    {
        var fixture = new ServerFixture { Content = ProjectFolder.Content };
        await fixture.InitializeAsync();
        using var ada = await fixture.NewPlayer("Ada");
        using var bea = await fixture.NewPlayer("Bea");
        for (var victories = 0; victories < M_ARENA_BATTLE_LIST.Instance.FindID(1)!.m_PromotedValue; victories++)
        {
            Assert.Equal(1, (await ada.Call("LoadUser"))["m_T_ARENA_RANK"]!["m_RankID"]);
            var (room, seats) = await fixture.Meet(eBattleType.ARENA, ada, bea);
            fixture.Clock.Now += Fights.Length;
            var defeat = bea.Call("Battle", Fights.ResultOf(bea, eBattleType.ARENA, eBattleResult.LOSE, room));
            await ada.Call("Battle", Fights.ResultOf(ada, eBattleType.ARENA, eBattleResult.WIN, room));
            await defeat;
            await Task.WhenAll(seats.Select(seat => seat.Leave()));
        }

        Assert.Equal(2, (await ada.Call("LoadUser"))["m_T_ARENA_RANK"]!["m_RankID"]);
        await fixture.DisposeAsync();
    }
}
