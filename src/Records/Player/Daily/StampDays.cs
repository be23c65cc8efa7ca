namespace Quillmoor.Records;

/// <summary>
/// The days on which a bonus sheet got its stamps, as bits: the lowest is the day of the newest stamp, the next one the day before.
/// </summary>
public static class StampDays
{
    private const int Most = 31;

    /// <param name="since">Days since the last stamp.</param>
    public static int Add(int days, int since) => since < Most ? (days << since & int.MaxValue) | 1 : 1;

    /// <returns>How many days before the newest stamp an earlier one came. Stamps beyond the known days count as daily.</returns>
    public static int Before(int days, int stamps)
    {
        var known = 0;
        for (var day = 1; day < Most && stamps > 0; day++)
        {
            if ((days >> day & 1) == 1)
            {
                known = day;
                stamps--;
            }
        }

        return known + stamps;
    }
}
