namespace Quillmoor.Records;

/// <summary>The current event battle, or the reward of one of its steps.</summary>
public sealed class SERVER_TASK_EVENT_BATTLE : PlayerTask
{
    public enum Mode
    {
        GetStartUpData = 0,
        GetReward = 1
    }

    public M_EVENT_BATTLE? m_M_EventBattle;
    public T_EVENT_BATTLE m_T_EventBattle = new();
    public List<M_REWARD_APPLY> m_RewardList = [];
    public string m_StartTime = "";
    public string m_EndTime = "";

    public SERVER_TASK_EVENT_BATTLE() : base("EventBattle", nameof(Mode.GetStartUpData))
    {
    }

    public SERVER_TASK_EVENT_BATTLE(int rewardID, int eventID) : base("EventBattle", nameof(Mode.GetReward))
    {
        SetParam(AppConfigParam.ID, rewardID);
        SetParam(AppConfigParam.TYPE, eventID);
    }

    public override void ResponseJson(string json)
    {
        base.ResponseJson(json);
        m_M_EventBattle?.JsonToArray();
    }
}
