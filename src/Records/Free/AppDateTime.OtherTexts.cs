using System.Globalization;

namespace Quillmoor.Records;

/// <content>More formats for moments, periods and times.</content>
public static partial class AppDateTime
{
    /// <summary>The current moment with its weekday: "2027-01-04(Mon) 04:00:00".</summary>
    public static string GetNowToStringWeek() => GetNow().ToString("yyyy-MM-dd(ddd) HH:mm:ss", CultureInfo.InvariantCulture);

    public static string DateTimeToString(DateTime moment) => moment.ToString("yyyy/MM/dd HH:mm:ss", CultureInfo.InvariantCulture);

    /// <summary>"01/04 04:00 ～ 01/11 04:00"; a missing moment leaves its side open.</summary>
    public static string GetTimeRangeString(DateTime? start, DateTime? end)
    {
        var from = start is null ? "" : $"{Short(start.Value)} ～";
        return end is null ? from : $"{from}{(start is null ? "～ " : " ")}{Short(end.Value)}";

        static string Short(DateTime moment) => moment.ToString("MM/dd HH:mm", CultureInfo.InvariantCulture);
    }

    /// <summary>The remaining time in minutes, however long it is, or in seconds during the last one.</summary>
    public static string GetRemainStringS(TimeSpan passed) => GetBeforStringS(-passed);

    /// <summary>Title and elapsed time, or only the other text until the moment has passed.</summary>
    public static string GetBeforeStringPack_FromString(string titleKey, string text, string finishKey)
    {
        var passed = GetTimeSpan_FromString(text);
        return passed > TimeSpan.Zero || finishKey == ""
            ? Title(titleKey) + GetBeforeStringL(passed)
            : M_MESSAGE_MULTI_DICT.GetText(finishKey);
    }

    /// <summary>The moment as the number yyyyMMddHHmmss.</summary>
    public static long DateTimeToLongTime(DateTime moment) =>
        long.Parse(moment.ToString("yyyyMMddHHmmss", CultureInfo.InvariantCulture), CultureInfo.InvariantCulture);

    public static DateTime LongTimeToDateTime(long time) =>
        DateTime.ParseExact(time.ToString("D14", CultureInfo.InvariantCulture), "yyyyMMddHHmmss", CultureInfo.InvariantCulture);
}
