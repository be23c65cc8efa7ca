using System.Globalization;

namespace Quillmoor.Records;

/// <content>Formats remaining, elapsed and total times in the player's language.</content>
public static partial class AppDateTime
{
    private const string Always = "9999-12-31 04:00:00";
    private const int SecondsPerMinute = 60;
    private const int MinutesPerHour = 60;
    private const int MinutesPerDay = 24 * MinutesPerHour;

    /// <summary>The remaining time, given the span since its end (negative while it is still running).</summary>
    public static string GetRemainStringL(TimeSpan passed) => GetMakeTimeString("Remain", -passed);

    public static string GetBeforeStringL(TimeSpan passed) => GetMakeTimeString("Before", passed);

    public static string GetRemainStringL_FromString(string text) => GetRemainStringL(GetTimeSpan_FromString(text));

    public static string GetBeforeStringL_FromString(string text) => GetBeforeStringL(GetTimeSpan_FromString(text));

    /// <summary>The same for a remaining span.</summary>
    public static string GetBeforStringS(TimeSpan remaining) => (int)remaining.TotalMinutes is >= 1 and var minutes
        ? Message("timeCom_Remain_Minutes", minutes)
        : Message("timeCom_Remain_Seconds", Math.Max(0, (int)remaining.TotalSeconds));

    /// <summary>The time between now and a moment as "01:05:03"; the hours may exceed 24.</summary>
    public static string GetRemainTime(string text)
    {
        var span = GetTimeSpan_FromString(text).Duration();
        return string.Create(CultureInfo.InvariantCulture, $"{(long)span.TotalHours:D2}:{span.Minutes:D2}:{span.Seconds:D2}");
    }

    /// <summary>Title and remaining time, or only the finish text once the moment has passed.</summary>
    public static string GetRemainStringPack_FromString(string titleKey, string text, string finishKey)
    {
        var passed = GetTimeSpan_FromString(text);
        return passed < TimeSpan.Zero || finishKey == ""
            ? Title(titleKey) + GetRemainStringL(passed)
            : M_MESSAGE_MULTI_DICT.GetText(finishKey);
    }

    public static string GetDuration(int seconds) =>
        seconds == SecondsPerMinute ? Message("timeCom_Minute") : Message("timeCom_Seconds", seconds);

    public static string GetLoginBonusPeriod(string start, string end)
    {
        var (from, until) = (ParseOrAlways(start), ParseOrAlways(end));
        return Message("mesLogin_Bonus_period", Month(from), from.Day, Month(until), until.Day);

        // As a number, the English month could be taken for the day.
        static string Month(DateTime date) => date.ToString(RecordContext.Localized("%M", "MMM"), CultureInfo.InvariantCulture);
    }

    public static DayOfWeek GetDayOfWeek(string text) => ParseOrAlways(text).DayOfWeek;

    private static string GetMakeTimeString(string word, TimeSpan span)
    {
        var seconds = Math.Max(0, (long)span.TotalSeconds);
        var minutes = (long)span.TotalMinutes;
        return (seconds, minutes) switch
        {
            (<= 59, _) => Message($"timeCom_{word}_Seconds", seconds),
            (_, < MinutesPerHour) => Message($"timeCom_{word}_Minutes", minutes),
            (_, < MinutesPerDay) => Message($"timeCom_{word}_Hours", minutes / MinutesPerHour, minutes % MinutesPerHour),
            _ => Message($"timeCom_{word}_Days", minutes / MinutesPerDay)
        };
    }

    private static string Message(string label, params object?[] values) => M_MESSAGE_MULTI_DICT.GetText(label, values);

    private static string Title(string key) => key == "" ? "" : M_MESSAGE_MULTI_DICT.GetText(key);

    private static DateTime ParseOrAlways(string text) => DateText.ParseOrDefault(text == "" ? Always : text);
}
