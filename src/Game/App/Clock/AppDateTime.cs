using System.Globalization;
using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>
/// The one clock of the game's rules: the time of the server's last answer plus the real time since then. The device's own clock is
/// never trusted, and no time zone plays a part.
/// </summary>
public static partial class AppDateTime
{
    private const double AgingHours = 12;

    private static readonly DateTime m_ReferenceDateTime = new(2017, 1, 1);
    private static DateTime m_DateTime;
    private static double m_RealtimeSinceStartup;
    private static DateTime m_StartAgingTime = DateTime.Now;

    /// <summary>Real seconds since the program started.</summary>
    internal static Func<double> RealTime { get; set; } = () => Time.Real;

    /// <summary>Takes the server's time. A text that is empty or no date changes nothing.</summary>
    public static void SetDateTime(string text)
    {
        if (DateText.TryParse(text ?? "", out var time))
        {
            m_DateTime = time;
            m_RealtimeSinceStartup = RealTime();
        }
    }

    public static DateTime GetNow() => m_DateTime.AddSeconds(RealTime() - m_RealtimeSinceStartup);

    public static string GetNowToString() => DateText.Write(GetNow());

    public static string GetNowToStringWeek() => GetNow().ToString("yyyy-MM-dd(ddd) HH:mm:ss", CultureInfo.InvariantCulture);

    /// <summary>The date of the result is the current game day.</summary>
    public static DateTime GetDaily() => GetNow().AddHours(-AppConfig.DAILY_RESET_HOURS);

    public static string GetResetDaily() => CalcDateTime_ResetDay(GetNowToString(), AppConfig.DAILY_RESET_HOURS);

    /// <summary>The first reset after a moment; the reset hour itself belongs to the new day.</summary>
    public static string CalcDateTime_ResetDay(string text, int resetHours)
    {
        var moment = DateText.ParseOrDefault(text);
        var reset = moment.Date.AddHours(resetHours);
        return DateText.Write(moment < reset ? reset : reset.AddDays(1));
    }

    public static DateTime GetReference() => m_ReferenceDateTime;

    public static TimeSpan GetReferenceTimeSpan() => GetTimeSpan(m_ReferenceDateTime);

    /// <summary>Time since a moment; negative while it lies ahead.</summary>
    public static TimeSpan GetTimeSpan(DateTime moment) => GetNow() - moment;

    public static TimeSpan GetTimeSpan_FromString(string text) => GetTimeSpan(DateText.ParseOrDefault(text));

    public static uint GetUnixTime(DateTime moment) => (uint)(moment - DateTime.UnixEpoch).TotalSeconds;

    public static uint GetUnixTime_FromString(string text) => GetUnixTime(DateText.ParseOrDefault(text));

    public static string DateTimeToString(DateTime moment) => moment.ToString("yyyy/MM/dd HH:mm:ss", CultureInfo.InvariantCulture);

    public static long DateTimeToLongTime(DateTime moment) =>
        long.Parse(moment.ToString("yyyyMMddHHmmss", CultureInfo.InvariantCulture), CultureInfo.InvariantCulture);

    public static DateTime LongTimeToDateTime(long number) => new(
        (int)(number / 10_000_000_000 % 10_000),
        (int)(number / 100_000_000 % 100),
        (int)(number / 1_000_000 % 100),
        (int)(number / 10_000 % 100),
        (int)(number / 100 % 100),
        (int)(number % 100));

    public static void ResetStartAgingTime() => m_StartAgingTime = DateTime.Now;

    /// <summary>Whether the program has run long enough that it should start afresh.</summary>
    public static bool IsCheckAgingTime() => (DateTime.Now - m_StartAgingTime).TotalHours >= AgingHours;
}
