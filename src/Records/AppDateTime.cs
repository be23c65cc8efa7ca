using System.Diagnostics;

namespace Quillmoor.Records;

/// <summary>
/// The clock of the game's rules. It continues from the last time received from the server and ignores changes of the device's clock. A
/// game day begins at <see cref="DailyResetHours"/>, a game week on <see cref="WeeklyResetDay"/>.
/// </summary>
public static partial class AppDateTime
{
    public const int DailyResetHours = 4;
    public const DayOfWeek WeeklyResetDay = DayOfWeek.Monday;

    private static readonly TimeSpan RestartAfter = TimeSpan.FromHours(12);
    private static DateTime _startAgingTime = DateTime.UtcNow;

    /// <summary>Starts the client's clock in the year 1: nothing with a start date is open before the server has sent its time.</summary>
    public static void StartClock() => RunFrom(default);

    /// <summary>Sets the clock to the server's time; ignores a text that isn't a date.</summary>
    public static void SetDateTime(string text)
    {
        if (DateText.TryParse(text, out var server))
        {
            RunFrom(server);
        }
    }

    public static DateTime GetNow() => RecordContext.Now();

    public static string GetNowToString() => DateText.Write(GetNow());

    /// <summary>A moment whose date is that of the current game day.</summary>
    public static DateTime GetDaily() => GetNow().AddHours(-DailyResetHours);

    public static string GetResetDaily() => CalcDateTime_ResetDay(GetNowToString(), DailyResetHours);

    /// <summary>The first daily reset after a moment; a moment exactly at the reset belongs to the new day.</summary>
    public static string CalcDateTime_ResetDay(string text, int resetHours) =>
        DateText.Write(ShiftBack(DateText.ParseOrDefault(text), resetHours).Date.AddHours(resetHours).AddDays(1));

    /// <summary>The time from a moment until now; negative for a moment in the future.</summary>
    public static TimeSpan GetTimeSpan(DateTime moment) => GetNow() - moment;

    public static TimeSpan GetTimeSpan_FromString(string text) => GetTimeSpan(DateText.ParseOrDefault(text));

    public static uint GetUnixTime(DateTime moment) => (uint)Math.Max(0, (moment - DateTime.UnixEpoch).Ticks / TimeSpan.TicksPerSecond);

    public static uint GetUnixTime_FromString(string text) => GetUnixTime(DateText.ParseOrDefault(text));

    public static void ResetStartAgingTime() => _startAgingTime = DateTime.UtcNow;

    /// <summary>Whether the program has run so long that it should restart; time in which the computer slept counts.</summary>
    public static bool IsCheckAgingTime() => DateTime.UtcNow - _startAgingTime >= RestartAfter;

    /// <summary>Whether now is within both bounds, inclusive; a missing bound doesn't limit.</summary>
    public static bool CheckInTime(DateTime? start, DateTime? end)
    {
        var now = GetNow();
        return !(start > now) && !(end < now);
    }

    public static bool CheckInTime_FromString(string start, string end) => DateText.IsNowWithin(start, end);

    /// <summary>Whether the time has come that an optional text names; without the text it has.</summary>
    public static bool HasOpened(string label) =>
        !M_MESSAGE_MULTI_DICT.IsText(label) || CheckInTime_FromString(M_MESSAGE_MULTI_DICT.GetText(label), "");

    /// <summary>Whether the game has been released.</summary>
    public static bool OPEN_LimitedTimeCheck() => HasOpened("mesRelease_OpenTime");

    public static bool DiffDays(DateTime previous, DateTime now, int resetHours) =>
        ShiftBack(previous, resetHours).Date != ShiftBack(now, resetHours).Date;

    /// <summary>Number of game days that have begun since a moment.</summary>
    public static int DaysSince(string text) => (GetDaily().Date - ShiftBack(DateText.ParseOrDefault(text), DailyResetHours).Date).Days;

    public static bool DiffWeek(DateTime previous, DateTime now, int resetHours, DayOfWeek firstDay) =>
        WeekStart(previous, resetHours, firstDay) != WeekStart(now, resetHours, firstDay);

    public static bool DiffMonth(DateTime previous, DateTime now, int resetHours)
    {
        var (before, after) = (ShiftBack(previous, resetHours), ShiftBack(now, resetHours));
        return (before.Year, before.Month) != (after.Year, after.Month);
    }

    /// <summary>Whether a new period has begun since the stored moment.</summary>
    public static bool IsBlockTypeReset(eBlockType period, string stored) => period switch
    {
        eBlockType.PERIOD_DAY => DiffDays(DateText.ParseOrDefault(stored), GetNow(), DailyResetHours),
        eBlockType.PERIOD_WEEK => DiffWeek(DateText.ParseOrDefault(stored), GetNow(), DailyResetHours, WeeklyResetDay),
        eBlockType.PERIOD_MONTH => DiffMonth(DateText.ParseOrDefault(stored), GetNow(), DailyResetHours),
        _ => false
    };

    private static void RunFrom(DateTime moment)
    {
        var start = Stopwatch.GetTimestamp();
        RecordContext.Now = () => moment + Stopwatch.GetElapsedTime(start);
    }

    private static DateTime WeekStart(DateTime moment, int resetHours, DayOfWeek firstDay)
    {
        var date = ShiftBack(moment, resetHours).Date;
        var days = (date.DayOfWeek - firstDay + 7) % 7;
        return date - DateTime.MinValue < TimeSpan.FromDays(days) ? DateTime.MinValue : date.AddDays(-days);
    }

    private static DateTime ShiftBack(DateTime moment, int hours) =>
        moment - DateTime.MinValue < TimeSpan.FromHours(hours) ? DateTime.MinValue : moment.AddHours(-hours);
}
