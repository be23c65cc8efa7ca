namespace Quillmoor.Records;

/// <summary>Clears a story episode without playing it, once (type 0) or ten times (type 1).</summary>
public sealed class SERVER_TASK_QUICK : PlayerTask
{
    public List<M_REWARD_APPLY> m_mainRewardData = [];

    public SERVER_TASK_QUICK(int chapter, int episode, int type) : base("Battle", "Quick")
    {
        SetParam(AppConfigParam.TYPE, type);
        SetParam(AppConfigParam.ID, (int)eBattleType.STORY_QUICK);
        SetParam(AppConfigParam.BTL_CHAPTER, chapter);
        SetParam(AppConfigParam.BTL_EPISODE, episode);
    }
}
