using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>Calculates each unit's chance in a lottery from the weights that the server uses.</summary>
public static class LotteryOdds
{
    /// <summary>Sorted by class, highest first, then by unit and number of copies.</summary>
    /// <param name="held">The possible content of one of the lottery's capsules.</param>
    /// <param name="remain">How many copies of a unit the player can still use. Play-out lotteries leave out units without any.</param>
    public static IReadOnlyList<Line> Of(M_GACHA lottery, IEnumerable<M_REWARD_APPLY> held, Func<int, int> remain)
    {
        var prizes = held
            .Where(prize => prize.m_ApplyType == eApplyType.UNIT)
            .Where(prize => lottery.m_GachaType != M_GACHA.eType.PLAYOUT || remain(prize.m_ApplyID) > 0)
            .ToList();
        var total = prizes.Sum(prize => prize.apply_rate);
        return
        [
            .. from prize in prizes
               group prize by (prize.m_ApplyID, prize.m_ApplyNum) into line
               let unit = M_UNIT_PARAM_DICT.Instance.Find(line.Key.m_ApplyID)
               where unit is not null
               orderby unit.m_ClassID descending, unit.m_UnitID, line.Key.m_ApplyNum
               select new Line(unit, line.Key.m_ApplyNum, total > 0 ? line.Sum(prize => prize.apply_rate) / total * 100 : 0),
        ];
    }

    public sealed record Line(M_UNIT_PARAM Unit, int Copies, float Percent);
}
