namespace Quillmoor.Records;

/// <summary>The player's progress in a chapter.</summary>
public sealed class SERVER_TASK_T_STORY_BATTLE() : AnswerTask("Story", "Battle")
{
    public T_STORY_BATTLE m_T_STORY_BATTLE = new();

    public bool RequestChapter(int chapter)
    {
        SetParam(AppConfigParam.BTL_CHAPTER, chapter);
        return Request();
    }

    public override void ResponseJson(string json)
    {
        base.ResponseJson(json);
        m_T_STORY_BATTLE.JsonToArray();
    }
}
