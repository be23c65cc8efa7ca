using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>The chance of each unit to come out of a lottery, by the weights that the server draws with.</summary>
public static class LotteryOdds
{
    /// <summary>The highest class first, then by unit and number of copies.</summary>
    /// <param name="held">What is in a capsule of the lottery.</param>
    /// <param name="remain">Copies of a unit that the player can still use: a lottery that is played out holds no others.</param>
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
