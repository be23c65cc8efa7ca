using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// Converts the server's rewards to the list for the player: all kinds of energy are combined, and copies come before what they became.
/// </summary>
public static class RewardOrder
{
    public static List<M_REWARD_APPLY> Arrange(IReadOnlyList<M_REWARD_APPLY> rewards)
    {
        var shown = new List<M_REWARD_APPLY>();
        var energy = MergeEnergy(rewards);
        if (energy.m_ApplyNum > 0)
        {
            shown.Add(energy);
        }

        foreach (var reward in rewards.Where(r => energy.m_ApplyNum == 0 || !IsItem(r) || !M_ITEM.IsEnergy(r.m_ApplyID)))
        {
            if (reward.IsUnit)
            {
                Tell(reward);
            }

            shown.AddRange(Parts(reward));
        }

        return shown;
    }

    /// <summary>Copies that the unit could use come before the items that replaced the others.</summary>
    public static IEnumerable<M_REWARD_APPLY> Parts(M_REWARD_APPLY reward)
    {
        if (reward.IsUnit && reward.GetUnit_Overlap() > 0 && reward.GetUnit_OverItemNum() > 0)
        {
            yield return new M_REWARD_APPLY
            {
                m_ApplyType = eApplyType.ITEM,
                m_ApplyID = ITEM_ID.UNIT_DNA,
                m_ApplyNum = reward.GetUnit_Overlap(),
                m_Clone = reward.m_Clone,
                m_BindData = reward.m_BindData,
            };
        }

        yield return reward;
    }

    private static bool IsItem(M_REWARD_APPLY reward) => reward.m_ApplyType == eApplyType.ITEM;

    /// <summary>The total of bought energy; the free part is stored in remainStop.</summary>
    private static M_REWARD_APPLY MergeEnergy(IReadOnlyList<M_REWARD_APPLY> rewards) => new()
    {
        m_ApplyType = eApplyType.ITEM,
        m_ApplyID = ITEM_ID.ENERGY,
        m_ApplyNum = rewards.Where(r => IsItem(r) && M_ITEM.IsEnergyPay(r.m_ApplyID)).Sum(r => r.m_ApplyNum),
        remainStop = rewards.LastOrDefault(r => IsItem(r) && r.m_ApplyID == ITEM_ID.ENERGY_FREE)?.m_ApplyNum ?? 0,
    };

    private static void Tell(M_REWARD_APPLY reward)
    {
        if (reward.IsUnit_New && reward.GetUnitParam() is { } unit)
        {
            Analytics.LogEvent(AppConfig.ANALYTICS_EVENT_CHARACTER_GET, ("id", unit.m_UnitID), ("name", unit.m_Name_JP));
        }
    }
}
