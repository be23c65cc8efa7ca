using Quillmoor.Records;

namespace Quillmoor.Server.Tests;

public class StoryTests(ServerFixture fixture) : IClassFixture<ServerFixture>
{
    [Fact]
    public async Task Episodes_cost_coins_and_open_one_after_the_other()
    {
        using var client = await fixture.NewPlayer();
        var second = Fights.StartOf(client, eBattleType.STORY, await fixture.OpenRoom(client), chapter: 1, episode: 2);
        Assert.Equal((int)eRefusal.NOT_NOW, await client.Refusal("Battle", second));

        var answer = await fixture.Fight(client, eBattleType.STORY, eBattleResult.WIN, chapter: 1, episode: 1);
        Assert.Equal([30, 120], answer["m_mainRewardData"]!.Select(reward => (int)reward["m_ApplyID"]!));
        Assert.Equal(false, answer["m_ClearFlag_Chapter"]);
        Assert.Equal("[3,1]", (await client.Call("LoadUser"))["m_T_STORY_BATTLE"]!["m_EpisodeStateJson"]);

        answer = await fixture.Fight(client, eBattleType.STORY, eBattleResult.WIN, chapter: 1, episode: 2);
        Assert.Equal(true, answer["m_ClearFlag_Chapter"]);
        var state = await client.Call("LoadUser");
        Assert.Equal(2, state["m_T_STORY_BATTLE"]!["m_Chapter"]);
        Assert.Equal(1000 - 50 + 20 - 60, state.Item(30));

        // The first reward comes once, even if the episode isn't complete yet.
        foreach (var rewards in (int[])[1, 0])
        {
            answer = await fixture.Fight(client, eBattleType.STORY, eBattleResult.WIN, chapter: 2, episode: 1);
            Assert.Equal(rewards, answer["m_mainRewardData"]!.Count());
        }

        Assert.StartsWith("[2", (await client.Call("LoadUser"))["m_T_STORY_BATTLE"]!["m_EpisodeStateJson"]!.ToString());

        // A worse repetition brings no first reward, and the episode stays complete. Grown companions win it this fast.
        var room = await fixture.OpenRoom(client);
        await client.Call("Battle", Fights.StartOf(client, eBattleType.STORY, room, chapter: 1, episode: 1));
        fixture.Clock.Now += TimeSpan.FromSeconds(13);
        var again = await client.Call("Battle", [.. Fights.ResultOf(client, eBattleType.STORY, eBattleResult.WIN, room), ("bstar", 1)]);
        Assert.Equal([30], again["m_mainRewardData"]!.Select(reward => (int)reward["m_ApplyID"]!));

        var quick = await client.Call("Battle", ("mod", "Quick"), ("tp", 1), ("id", 2), ("bchap", 1), ("bepis", 1));
        Assert.Equal(200, quick["m_mainRewardData"]![0]!["m_ApplyNum"]);
        Assert.Equal(60 - 20, quick.Item(ITEM_ID.ENERGY_FREE));

        // Five were won in battle.
        const int winEpisodes = 4;
        var missions = (await client.Call("Quest", ("mod", "List")))["m_QuestList"]!;
        Assert.Equal(5 + 10, missions.Single(mission => (int)mission["m_M_QUEST"]!["m_QuestID"]! == winEpisodes)["m_T_BLOCK"]!["m_Value"]);
    }

    [Fact]
    public async Task A_crossover_is_read_chapter_by_chapter_and_ends_with_a_battle()
    {
        using var client = await fixture.NewPlayer();
        await fixture.Fight(client, eBattleType.EVENT_DURN, eBattleResult.WIN);
        var list = await client.Call("Story", ("mod", "NX5Clear"), ("num", 2));
        Assert.Equal((2, 0), ((int)list["m_StoryChapterMax"]!, (int)list["m_StoryData"]!["m_Chapter"]!));
        Assert.Equal(["First", "Battle"], list["m_StoryScenario"]!.Select(page => (string)page["m_Text_EN"]!));

        var pages = await client.Call("Story", ("mod", "Scenario"), ("tp", 1), ("bchap", 1), ("bepis", 1));
        Assert.Equal(["Once", "upon"], pages["m_StoryScenario"]!.Select(page => (string)page["m_Text_EN"]!));

        await client.Call("Story", ("mod", "NX5Clear"), ("num", 1));
        var first = await fixture.Fight(client, eBattleType.EVENT_DURN, eBattleResult.WIN);
        Assert.Equal([30, 120], first["m_mainRewardData"]!.Select(reward => (int)reward["m_ApplyID"]!));
        Assert.Empty((await fixture.Fight(client, eBattleType.EVENT_DURN, eBattleResult.WIN))["m_mainRewardData"]!);
        fixture.Clock.Now += TimeSpan.FromDays(1);
        var nextDay = await fixture.Fight(client, eBattleType.EVENT_DURN, eBattleResult.WIN);
        Assert.Equal([30], nextDay["m_mainRewardData"]!.Select(reward => (int)reward["m_ApplyID"]!));
        Assert.Equal(2, (await client.Call("Story", ("mod", "NX5Data")))["m_StoryData"]!["m_Chapter"]);
    }
}
