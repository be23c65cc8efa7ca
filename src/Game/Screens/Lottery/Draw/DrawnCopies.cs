using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// Splits the capsules of a draw into single copies. The first copy of a unit has its icon, and the others are counted on it. Copies beyond
/// the highest class have become items, which are shown separately.
/// </summary>
public static class DrawnCopies
{
    private const int SurplusKinds = 10;

    /// <summary>Returns the copies in the order of the capsules; rewards without a unit are left out.</summary>
    public static List<Copy> Of(IEnumerable<M_REWARD_APPLY> rewards) =>
        [.. rewards.Where(reward => reward.GetUnitParam() is not null).SelectMany(TakeApart)];

    private static IEnumerable<Copy> TakeApart(M_REWARD_APPLY reward)
    {
        var unit = reward.GetUnitParam()!;
        var count = reward.GetTotalNum();
        if (count <= 1 || reward.m_Clone is not { m_ApplyType: eApplyType.UNIT })
        {
            // Only the record of the conversion tells what became of each copy.
            yield return new Copy(reward, unit, 1, 1);
            yield break;
        }

        // Not every server counts the copies that come with a new unit.
        var overlaps = reward.m_ApplyType == eApplyType.UNIT ? count - 1 : reward.GetUnit_Overlap();
        var state = StateAtFirst(reward, unit, overlaps);
        for (var number = 1; number <= count; number++)
        {
            if (number == 1 && reward.IsUnit_New)
            {
                yield return new Copy(Unit(state, unit), unit, number, count);
            }
            else if (overlaps > 0)
            {
                overlaps--;
                yield return new Copy(Item(ITEM_ID.UNIT_DNA, reward, state, overlap: 1, surplus: 0), unit, number, count);
            }
            else
            {
                yield return new Copy(Item(reward.m_ApplyID, reward, reward.GetUnitData(), overlap: 0, surplus: 1), unit, number, count);
            }
        }
    }

    /// <summary>The unit's state after the first copy, from which the others are counted.</summary>
    private static T_UNIT_DATA StateAtFirst(M_REWARD_APPLY reward, M_UNIT_PARAM unit, int overlaps)
    {
        var state = reward.GetUnitData()!.Clone();
        if (reward.IsUnit_New)
        {
            (state.m_ClassID, state.m_Overlap) = (unit.m_ClassID, 0);
            return state;
        }

        if (overlaps > 0)
        {
            UnitCopies.TakeBack(state, unit, overlaps - 1);
        }

        return state;
    }

    private static M_REWARD_APPLY Unit(T_UNIT_DATA state, M_UNIT_PARAM unit) => new()
    {
        m_ApplyType = eApplyType.UNIT,
        m_ApplyID = unit.m_UnitID,
        m_ApplyNum = 1,
        m_BindData = new M_BIND_DATA { m_T_UNIT = state, m_M_UNIT_PARAM = unit },
    };

    private static M_REWARD_APPLY Item(int itemId, M_REWARD_APPLY reward, T_UNIT_DATA? state, int overlap, int surplus)
    {
        var clone = reward.m_Clone!.Clone();
        (clone.m_New, clone.m_ApplyNum, clone.m_PlusOverlap, clone.m_PlusItem) = (false, 1, overlap, surplus);
        clone.m_BindData.m_T_UNIT = state;
        return new M_REWARD_APPLY
        {
            m_ApplyType = eApplyType.ITEM,
            m_ApplyID = itemId,
            m_ApplyNum = 1,
            m_Clone = clone,
        };
    }

    /// <param name="Number">Index of the copy within its capsule, from 1.</param>
    public sealed record Copy(M_REWARD_APPLY Reward, M_UNIT_PARAM Unit, int Number, int Count)
    {
        public bool IsItem => Reward.m_ApplyType == eApplyType.ITEM && Reward.m_ApplyID != ITEM_ID.UNIT_DNA;

        /// <summary>Copies of the same group are shown at the same position.</summary>
        public int Group => IsItem ? Reward.m_ApplyID % SurplusKinds : Unit.m_UnitID;
    }
}
