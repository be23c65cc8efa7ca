using Quillmoor.Records;

namespace Quillmoor.Server;

public sealed class MissionCalls(Missions missions)
{
    public void AddTo(CallDesk desk)
    {
        desk.Add("Quest", "List", List);
        desk.Add("Quest", "StepUp", StepUp);
    }

    private Answer List(ApiCall call, Player player)
    {
        missions.Refresh(player);
        return new Answer
        {
            [nameof(SERVER_TASK_MISSION_LIST.m_QuestList)] = missions.ListFor(player),
            [nameof(SERVER_TASK_MISSION_LIST.m_RewardList)] = missions.RewardGroups()
        };
    }

    /// <summary>Accepts one mission, or several as a list.</summary>
    private Answer StepUp(ApiCall call, Player player)
    {
        int[] chosen = call.Text(AppConfigParam.ID) is ['[', ..] or "" ? call.Numbers(AppConfigParam.ID) : [call.Number(AppConfigParam.ID)];
        return new Answer
        {
            [nameof(SERVER_TASK_MISSION_STEPUP.m_RewardBindList)] = missions.Collect(player, chosen),
            [nameof(SERVER_TASK_MISSION_STEPUP.m_QuestList)] = missions.ListFor(player)
        }.WithHoldings(player).WithProfile(player);
    }
}
