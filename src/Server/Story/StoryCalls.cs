using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>Calls for the story's chapters, episodes and scenes.</summary>
public sealed class StoryCalls(GameTables tables, StoryProgress story, Crossover crossover, Rewards rewards, Missions missions)
{
    private readonly ILookup<(int Chapter, int Episode), M_STORY_SCENARIO> _pages =
        tables.Rows<M_STORY_SCENARIO>().ToLookup(page => (page.m_Chapter, page.m_Episode));

    public void AddTo(CallDesk desk)
    {
        desk.Add("Story", "Battle", Chapter);
        desk.Add("Story", "Episode", Episode);
        desk.Add("Story", "Scenario", Scenario);
        desk.Add("Story", "NX5Data", (_, player) => CrossoverList(player));
        desk.Add("Story", "NX5Clear", CrossoverRead);
        desk.Add("Battle", "Quick", Quick);
    }

    private Answer Chapter(ApiCall call, Player player) => new()
    {
        [nameof(SERVER_TASK_T_STORY_BATTLE.m_T_STORY_BATTLE)] = story.Chapter(player, call.Number(AppConfigParam.BTL_CHAPTER))
    };

    private Answer Episode(ApiCall call, Player player)
    {
        var (chapter, episode) = Place(call);
        return new Answer
        {
            [nameof(SERVER_TASK_EPISODE.m_M_STORY_BATTLE)] = story.Episode(chapter, episode),
            [nameof(SERVER_TASK_EPISODE.m_T_STORY_BATTLE)] = story.Chapter(player, chapter),
            [nameof(SERVER_TASK_EPISODE.m_ClearReward)] = rewards.Show(StoryProgress.ClearGroup(chapter, episode))
        };
    }

    private Answer Scenario(ApiCall call, Player player)
    {
        var (chapter, episode) = Place(call);
        return new Answer
        {
            [nameof(SERVER_TASK_SCENARIO.m_StoryScenario)] = call.Number(AppConfigParam.TYPE) == SERVER_TASK_SCENARIO.OwnStory
                ? _pages[(chapter, episode)].ToArray()
                : crossover.Pages(chapter, episode)
        };
    }

    private Answer CrossoverList(Player player) => new()
    {
        [nameof(SERVER_TASK_EPISODENX5_TITLE.m_StoryScenario)] = crossover.Titles,
        [nameof(SERVER_TASK_EPISODENX5_TITLE.m_StoryData)] = new T_SCENARIO_NX5 { m_UserID = player.ID, m_Chapter = player.CrossoverChapter },
        [nameof(SERVER_TASK_EPISODENX5_TITLE.m_StoryChapterMax)] = crossover.CountOfChapters
    };

    private Answer CrossoverRead(ApiCall call, Player player)
    {
        crossover.Read(player, call.Number(AppConfigParam.NUM));
        return CrossoverList(player);
    }

    private Answer Quick(ApiCall call, Player player)
    {
        var ((chapter, episode), isMany) = (Place(call), call.Flag(AppConfigParam.TYPE));
        var given = story.QuickClear(player, chapter, episode, isMany);
        missions.Count(player, eDeed.EPISODE_WON, isMany ? StoryProgress.ManyTimes : 1);
        return new Answer { [nameof(SERVER_TASK_QUICK.m_mainRewardData)] = given }.WithHoldings(player);
    }

    private static (int Chapter, int Episode) Place(ApiCall call) =>
        (call.Number(AppConfigParam.BTL_CHAPTER), call.Number(AppConfigParam.BTL_EPISODE));
}
