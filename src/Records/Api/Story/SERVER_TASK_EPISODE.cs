namespace Quillmoor.Records;

/// <summary>An episode with its rewards.</summary>
public sealed class SERVER_TASK_EPISODE : AnswerTask
{
    public M_STORY_BATTLE? m_M_STORY_BATTLE;
    public T_STORY_BATTLE m_T_STORY_BATTLE = new();
    public List<M_REWARD_APPLY> m_ClearReward = [];

    public SERVER_TASK_EPISODE(int chapter, int episode) : base("Story", "Episode")
    {
        SetParam(AppConfigParam.BTL_CHAPTER, chapter);
        SetParam(AppConfigParam.BTL_EPISODE, episode);
    }

    public override void ResponseJson(string json)
    {
        base.ResponseJson(json);
        m_M_STORY_BATTLE?.JsonToArray();
        m_T_STORY_BATTLE.JsonToArray();
    }
}
