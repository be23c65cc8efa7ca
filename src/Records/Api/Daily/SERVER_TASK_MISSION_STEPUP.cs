namespace Quillmoor.Records;

/// <summary>Claims the rewards of missions.</summary>
public sealed class SERVER_TASK_MISSION_STEPUP() : PlayerTask("Quest", "StepUp")
{
    public List<M_REWARD_APPLY> m_RewardBindList = [];
    public List<QUEST_DATA> m_QuestList = [];

    public bool RequestQuestID(int questID)
    {
        SetParam(AppConfigParam.ID, questID);
        return Request();
    }

    public bool RequestQuestList(List<int> questIDs)
    {
        SetParam(AppConfigParam.ID, questIDs);
        return Request();
    }

    public override void ResponseJson(string json)
    {
        base.ResponseJson(json);
        m_RewardBindList.Sort(M_REWARD_APPLY.SortExec);
    }
}
