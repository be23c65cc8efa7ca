using Quillmoor.Records;

namespace Quillmoor.Server;

/// <summary>Calls for viewing units and raising them.</summary>
public sealed class UnitCalls(GameTables tables, Missions missions)
{
    private readonly Dictionary<int, M_UNIT_PROFILE> _profiles = tables.Rows<M_UNIT_PROFILE>().ToDictionary(profile => profile.m_UnitID);

    public void AddTo(CallDesk desk)
    {
        desk.Add("UserUnit", "", Unit);
        desk.Add("UserUnit", "LevelUp", LevelUp);
        desk.Add("UserUnit", "SkillUp", SkillUp);
        desk.Add("UserUnit", "ClassUp", ClassUp);
        desk.Add("UserUnit", "Flag", Seen);
    }

    private Answer LevelUp(ApiCall call, Player player)
    {
        Growth.LevelUp(player, call.Number(AppConfigParam.ID), call.Number(AppConfigParam.NUM));
        missions.Count(player, eDeed.LEVEL_GAINED, call.Number(AppConfigParam.NUM));
        Tutorial.Done(player, eTutorial.STEPUP, eTutorial.BATTLE_3);
        return Grown(call, player);
    }

    private Answer SkillUp(ApiCall call, Player player)
    {
        Growth.SkillUp(player, call.Number(AppConfigParam.ID), call.Number(AppConfigParam.NUM));
        Tutorial.Done(player, eTutorial.SKILLUP, eTutorial.CLASSUP_REWARD);
        return Grown(call, player);
    }

    private Answer ClassUp(ApiCall call, Player player)
    {
        Growth.ClassUp(player, call.Number(AppConfigParam.ID), call.Number(AppConfigParam.NUM));
        Tutorial.Done(player, eTutorial.CLASSUP, eTutorial.CLASSUP_END);
        return Grown(call, player);
    }

    private Answer Grown(ApiCall call, Player player)
    {
        missions.Refresh(player);
        var answer = Unit(call, player);
        answer[nameof(SERVER_TASK_UNIT_PROFILE.m_T_ITEM_LIST)] = player.Data.m_T_ITEM;
        answer[nameof(SERVER_TASK_UNIT_PROFILE.m_NewsFlag)] = player.Profile.m_NewsFlag;
        return answer;
    }

    private static Answer Seen(ApiCall call, Player player)
    {
        if (player.Data.FindHaveUnitID(call.Number(AppConfigParam.ID)) is { } unit)
        {
            unit.m_Flag = 0;
        }

        return new Answer { [nameof(T_USER_DATA.m_T_UNIT)] = player.Data.m_T_UNIT };
    }

    /// <summary>The unit may be one that the player doesn't have, or one without a profile.</summary>
    private Answer Unit(ApiCall call, Player player)
    {
        var id = call.Number(AppConfigParam.ID);
        var answer = new Answer
        {
            [nameof(SERVER_TASK_UNIT_PROFILE.m_M_UNIT_PROFILE)] = _profiles.GetValueOrDefault(id) ?? new M_UNIT_PROFILE { m_UnitID = id }
        };
        if (player.Data.FindHaveUnitID(id) is { } unit)
        {
            answer[nameof(SERVER_TASK_UNIT_PROFILE.m_T_UNIT)] = unit;
        }

        return answer;
    }
}
