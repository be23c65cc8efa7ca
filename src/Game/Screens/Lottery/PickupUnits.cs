using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Selects a lottery's featured units.</summary>
public static class PickupUnits
{
    private const int MostDerived = 8;

    /// <summary>The units named in the lottery's row, or else the possible ones of the highest classes.</summary>
    public static IReadOnlyList<M_UNIT_PARAM> Of(GACHA_DETAIL lottery)
    {
        var named = lottery.m_GachaData.m_M_GACHA.m_PickupIDArray;
        return named.Length > 0
            ? [.. Rows(named)]
            :
            [
                .. Rows(lottery.m_RewardList.Where(prize => prize.m_ApplyType == eApplyType.UNIT).Select(prize => prize.m_ApplyID).Distinct())
                    .OrderByDescending(unit => unit.m_ClassID).ThenBy(unit => unit.m_UnitID).Take(MostDerived),
            ];
    }

    private static IEnumerable<M_UNIT_PARAM> Rows(IEnumerable<int> ids) =>
        ids.Select(M_UNIT_PARAM_DICT.Instance.Find).OfType<M_UNIT_PARAM>();
}
