namespace Quillmoor.Records;

/// <summary>The crossover story: its chapters and the player's progress.</summary>
public sealed class SERVER_TASK_EPISODENX5_TITLE : AnswerTask
{
    public M_STORY_SCENARIO[] m_StoryScenario = [];

    /// <summary>Null before the first chapter has been read.</summary>
    public T_SCENARIO_NX5? m_StoryData;

    public int m_StoryChapterMax;

    public SERVER_TASK_EPISODENX5_TITLE() : base("Story", "NX5Data")
    {
    }

    public SERVER_TASK_EPISODENX5_TITLE(int chapter) : base("Story", "NX5Clear")
    {
        SetParam(AppConfigParam.NUM, chapter);
    }

    public M_STORY_SCENARIO GetStoryScenario(int chapter) =>
        Array.Find(m_StoryScenario, page => page.m_Chapter == chapter)
        ?? new M_STORY_SCENARIO { m_Chapter = chapter, m_Text_JP = "未指定(Page=0)" };

    /// <summary>The page of the next unread chapter; of the last one when all are read.</summary>
    public M_STORY_SCENARIO ProgressStoryScenario() =>
        GetStoryScenario(Math.Min((m_StoryData?.m_Chapter ?? 0) + 1, m_StoryScenario.Select(page => page.m_Chapter).DefaultIfEmpty(1).Max()));
}
