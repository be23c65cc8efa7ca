using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>
/// Determines which episodes a player can play and has cleared, and what they cost and bring. Only cleared episodes are stored: the first
/// one that isn't cleared is open, and a chapter opens when the previous one is cleared.
/// </summary>
public sealed class StoryProgress(GameTables tables, Rewards rewards)
{
    /// <summary>The number of quick clears that can be bought together.</summary>
    public const int ManyTimes = 10;

    private readonly List<M_STORY_BATTLE> _episodes = tables.Rows<M_STORY_BATTLE>();

    public M_STORY_BATTLE Episode(int chapter, int episode) =>
        _episodes.Find(row => row.m_Chapter == chapter && row.m_Episode == episode && episode > 0)
        ?? throw new Refusal(eRefusal.NOT_NOW, $"there is no episode {chapter}-{episode}");

    /// <summary>The reward group for every clear, numbered by chapter and episode, such as 103.</summary>
    public static int ClearGroup(int chapter, int episode) => chapter * 100 + episode;

    public T_STORY_BATTLE Chapter(Player player, int chapter)
    {
        if (CountOf(chapter) == 0)
        {
            throw new Refusal(eRefusal.NOT_NOW, $"there is no chapter {chapter}");
        }

        var progress = player.Story.Find(known => known.m_Chapter == chapter);
        if (progress is null)
        {
            progress = new T_STORY_BATTLE { m_UserID = player.ID, m_Chapter = chapter, m_EpisodeStateJson = "" };
            player.Story.Add(progress);
        }

        progress.JsonToArray();
        var isNextOpen = CountOf(chapter - 1) == 0 || Chapter(player, chapter - 1).IsClear;
        var states = new int[CountOf(chapter)];
        for (var i = 0; i < states.Length; i++)
        {
            var kept = progress.m_EpisodeStateArray.ElementAtOrDefault(i);
            states[i] = isNextOpen ? Math.Max(kept, (int)T_STORY_BATTLE.eState.OPNE) : (int)T_STORY_BATTLE.eState.LOCK;
            isNextOpen = states[i] >= (int)T_STORY_BATTLE.eState.CLEAR;
        }

        SetStates(progress, states);
        return progress;
    }

    public void Start(Player player, int chapter, int episode, int deckSlot)
    {
        var row = Episode(chapter, episode);
        if (StateOf(player, chapter, episode) == T_STORY_BATTLE.eState.LOCK)
        {
            throw new Refusal(eRefusal.NOT_NOW, $"episode {chapter}-{episode} is locked");
        }

        Holdings.Pay(player, ITEM_ID.COIN, row.m_CoinNum);

        // Episodes that were never played have no deck yet, so the list ends with the last one played.
        var progress = Chapter(player, chapter);
        var missing = Enumerable.Repeat(deckSlot, Math.Max(episode - progress.m_EpisodeDeckArray.Length, 0));
        progress.m_EpisodeDeckArray = [.. progress.m_EpisodeDeckArray, .. missing];
        progress.m_EpisodeDeckArray[episode - 1] = deckSlot;
        progress.m_EpisodeDeckJson = JsonHelper.ArryToJson(progress.m_EpisodeDeckArray);
    }

    public (List<M_REWARD_APPLY> Rewards, bool IsChapterCleared) Win(Player player, int chapter, int episode, int stars)
    {
        var row = Episode(chapter, episode);
        var before = StateOf(player, chapter, episode);
        var after = stars >= M_STORY_BATTLE.StarsToComplete(chapter) ? T_STORY_BATTLE.eState.COMPLETE : T_STORY_BATTLE.eState.CLEAR;
        if (after > before)
        {
            var progress = Chapter(player, chapter);
            progress.m_EpisodeStateArray[episode - 1] = (int)after;
            SetStates(progress, progress.m_EpisodeStateArray);
        }

        var given = rewards.GrantGroup(player, ClearGroup(chapter, episode));
        if (before >= T_STORY_BATTLE.eState.CLEAR)
        {
            return (given, false);
        }

        row.JsonToArray();
        given.AddRange(rewards.GrantList(player, row.m_FirstTypeArray, row.m_FirstIDArray, row.m_FirstNumArray));
        return (given, Chapter(player, chapter).IsClear);
    }

    /// <summary>Clears an episode without playing it, once or ten times.</summary>
    public List<M_REWARD_APPLY> QuickClear(Player player, int chapter, int episode, bool many)
    {
        var row = Episode(chapter, episode);
        if (StateOf(player, chapter, episode) != T_STORY_BATTLE.eState.COMPLETE)
        {
            throw new Refusal(eRefusal.NOT_NOW, $"episode {chapter}-{episode} isn't complete");
        }

        Holdings.Pay(player, ITEM_ID.ENERGY, many ? row.m_EnergyNum10 : row.m_EnergyNum);
        return rewards.GrantGroup(player, ClearGroup(chapter, episode), many ? ManyTimes : 1);
    }

    public int CountChapters(Player player) =>
        player.Story.Count(progress => CountOf(progress.m_Chapter) > 0 && Chapter(player, progress.m_Chapter).IsClear);

    public int CountComplete(Player player) =>
        player.Story.Sum(progress =>
            JsonHelper.ArryFromJson(progress.m_EpisodeStateJson).Count(state => state == (int)T_STORY_BATTLE.eState.COMPLETE));

    /// <summary>Writes the player's current chapter into the state that the client sees.</summary>
    public void Refresh(Player player)
    {
        var chapter = 1;
        while (CountOf(chapter + 1) > 0 && Chapter(player, chapter).IsClear)
        {
            chapter++;
        }

        if (CountOf(chapter) > 0)
        {
            player.Data.m_T_STORY_BATTLE = Chapter(player, chapter);
        }
    }

    private static void SetStates(T_STORY_BATTLE progress, int[] states)
    {
        progress.m_EpisodeStateArray = states;
        progress.m_EpisodeStateJson = JsonHelper.ArryToJson(states);
    }

    private int CountOf(int chapter) => _episodes.Count(row => row.m_Chapter == chapter && row.m_Episode > 0);

    private T_STORY_BATTLE.eState StateOf(Player player, int chapter, int episode) =>
        (T_STORY_BATTLE.eState)Chapter(player, chapter).m_EpisodeStateArray[episode - 1];
}
