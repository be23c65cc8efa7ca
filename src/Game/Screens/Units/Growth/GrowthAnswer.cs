using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Handles the server's response after a unit was improved: the unit, and the player's remaining items.</summary>
public static class GrowthAnswer
{
    /// <summary>Updates the player's local data from the response.</summary>
    public static void Take(SERVER_TASK_UNIT_PROFILE answer)
    {
        var user = AppManager.UserData;
        foreach (var item in answer.m_T_ITEM_LIST ?? [])
        {
            var spent = user.GetHaveItemNum(item.m_ItemID) - item.m_Num;
            if (spent > 0 && item.m_Num > 0)
            {
                Analytics.LogItemUse(item.m_ItemID, spent, "level_up");
            }

            if (item.m_ExpireDatetime == "")
            {
                // The response needn't repeat until when a boost runs.
                item.m_ExpireDatetime = user.FindHaveItemID(item.m_ItemID)?.m_ExpireDatetime ?? "";
            }

            user.SwapHaveItem(item);
        }

        user.m_T_USER_PROFILE.m_NewsFlag = answer.m_NewsFlag ?? user.m_T_USER_PROFILE.m_NewsFlag;

        // A response without a unit contains an empty one.
        if (answer.m_T_UNIT is { } grown && user.FindHaveUnitID(grown.m_UnitID) is { } unit)
        {
            TellStep(AppConfig.ANALYTICS_EVENT_LEVEL_UP, unit, unit.m_Level, grown.m_Level);
            TellStep(AppConfig.ANALYTICS_EVENT_SKILL_UP, unit, unit.m_Skill, grown.m_Skill);
            (unit.m_ClassID, unit.m_Level, unit.m_Skill, unit.m_Overlap) = (grown.m_ClassID, grown.m_Level, grown.m_Skill, grown.m_Overlap);
        }
    }

    private static void TellStep(string name, T_UNIT_DATA unit, int before, int after)
    {
        if (before != after)
        {
            Analytics.LogEvent(name, ("id", unit.m_UnitID), ("level", before), ("name", M_UNIT_PARAM_DICT.Instance.Get(unit.m_UnitID).m_Name_JP));
        }
    }
}
