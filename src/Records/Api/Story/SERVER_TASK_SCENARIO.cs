namespace Quillmoor.Records;

/// <summary>The pages of an episode's scenes: of the own story (type 0) or of the crossover (type 1).</summary>
public sealed class SERVER_TASK_SCENARIO() : PlayerTask("Story")
{
    public M_STORY_SCENARIO[] m_StoryScenario = [];

    public bool ChapterEpsiode(int type, int chapter, int episode)
    {
        SetParam(AppConfigParam.MODE, "Scenario");
        SetParam(AppConfigParam.TYPE, type);
        SetParam(AppConfigParam.BTL_CHAPTER, chapter);
        SetParam(AppConfigParam.BTL_EPISODE, episode);
        return Request();
    }
}
