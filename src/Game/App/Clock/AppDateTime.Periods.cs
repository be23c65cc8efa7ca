using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>Whether something is open now, and whether a new day, week or month has begun.</content>
public static partial class AppDateTime
{
    /// <summary>Both bounds are inside; a missing one is open.</summary>
    public static bool CheckInTime(DateTime? start, DateTime? end)
    {
        var now = GetNow();
        return !(start > now) && !(end < now);
    }

    /// <summary>Texts that are empty or no date count as missing.</summary>
    public static bool CheckInTime_FromString(string start, string end) => CheckInTime(Bound(start), Bound(end));

    /// <summary>1 when the game has opened; a message text says from when on.</summary>
    public static int OPEN_LimitedTimeCheck()
    {
        const string opening = "mesRelease_OpenTime";
        return !M_MESSAGE_MULTI_DICT.IsText(opening) || CheckInTime_FromString(M_MESSAGE_MULTI_DICT.GetText(opening), "") ? 1 : 0;
    }

    public static int DiffDays(DateTime previous, DateTime now, int resetHours) =>
        previous.AddHours(-resetHours).Date != now.AddHours(-resetHours).Date ? 1 : 0;

    public static int DiffWeek(DateTime previous, DateTime now, int resetHours, DayOfWeek firstDay) =>
        WeekStart(previous.AddHours(-resetHours), firstDay) != WeekStart(now.AddHours(-resetHours), firstDay) ? 1 : 0;

    public static int DiffMonth(DateTime previous, DateTime now, int resetHours)
    {
        var (before, after) = (previous.AddHours(-resetHours), now.AddHours(-resetHours));
        return (before.Year, before.Month) != (after.Year, after.Month) ? 1 : 0;
    }

    /// <summary>Whether a limit counted since a stored moment begins anew.</summary>
    public static bool IsBlockTypeReset(eBlockType type, string stored) => type switch
    {
        eBlockType.PERIOD_DAY => DiffDays(DateText.ParseOrDefault(stored), GetNow(), AppConfig.DAILY_RESET_HOURS) != 0,
        eBlockType.PERIOD_WEEK =>
            DiffWeek(DateText.ParseOrDefault(stored), GetNow(), AppConfig.DAILY_RESET_HOURS, AppConfig.WEEKLY_RESET_DAY) != 0,
        eBlockType.PERIOD_MONTH => DiffMonth(DateText.ParseOrDefault(stored), GetNow(), AppConfig.DAILY_RESET_HOURS) != 0,
        _ => false,
    };

    private static DateTime? Bound(string text) => DateText.TryParse(text ?? "", out var moment) ? moment : null;

    private static DateTime WeekStart(DateTime moment, DayOfWeek firstDay) =>
        moment.Date.AddDays(-((moment.DayOfWeek - firstDay + 7) % 7));
}
