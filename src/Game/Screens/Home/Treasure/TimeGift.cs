using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>The chests collected over time: one for each full interval since the last were taken.</summary>
/// <param name="Left">Time until the first chest, while there is none.</param>
public readonly record struct TimeGift(int Chests, TimeSpan Left)
{
    public static TimeGift Of(GIFT_DATA bonus)
    {
        var interval = TimeSpan.FromHours(bonus.m_M_GIFT.m_RequirementWork);
        var passed = AppDateTime.GetTimeSpan_FromString(bonus.m_T_BLOCK.m_UpdateDatetime);
        var chests = interval > TimeSpan.Zero ? (int)Math.Max(0, Math.Floor(passed / interval)) : 0;
        return chests > 0 ? new TimeGift(chests, TimeSpan.Zero) : new TimeGift(0, interval - passed);
    }
}
