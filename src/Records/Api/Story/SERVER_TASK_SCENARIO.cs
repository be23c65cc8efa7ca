namespace Quillmoor.Records;

/// <summary>The pages of an episode's scenes: of the own story or of the crossover.</summary>
public sealed class SERVER_TASK_SCENARIO() : PlayerTask("Story")
{
    public const int OwnStory = 0;
    public const int Crossover = 1;

    public M_STORY_SCENARIO[] m_StoryScenario = [];

    /// <param name="type"><see cref="OwnStory"/> or <see cref="Crossover"/>.</param>
    public bool ChapterEpsiode(int type, int chapter, int episode)
    {
        SetParam(AppConfigParam.MODE, "Scenario");
        SetParam(AppConfigParam.TYPE, type);
        SetParam(AppConfigParam.BTL_CHAPTER, chapter);
        SetParam(AppConfigParam.BTL_EPISODE, episode);
        return Request();
    }
}
