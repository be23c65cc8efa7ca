using System.Globalization;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <content>Durations and periods as the player reads them.</content>
public static partial class AppDateTime
{
    private const string NoDate = "9999-12-31 04:00:00";

    /// <param name="word">"Remain" or "Before".</param>
    public static string GetMakeTimeString(string word, int minutes, int seconds)
    {
        seconds = Math.Max(0, seconds);
        return seconds <= 59 ? Text($"timeCom_{word}_Seconds", seconds)
            : minutes <= 59 ? Text($"timeCom_{word}_Minutes", minutes)
            : minutes <= 1439 ? Text($"timeCom_{word}_Hours", minutes / 60, minutes % 60)
            : Text($"timeCom_{word}_Days", minutes / 1440);
    }

    public static string GetRemainStringL(TimeSpan span) => GetMakeTimeString("Remain", -(int)span.TotalMinutes, -(int)span.TotalSeconds);

    public static string GetBeforeStringL(TimeSpan span) => GetMakeTimeString("Before", (int)span.TotalMinutes, (int)span.TotalSeconds);

    public static string GetRemainStringL_FromString(string text) => GetRemainStringL(GetTimeSpan_FromString(text));

    public static string GetBeforeStringL_FromString(string text) => GetBeforeStringL(GetTimeSpan_FromString(text));

    /// <summary>Short form: minutes, however many, or seconds.</summary>
    public static string GetRemainStringS(TimeSpan span) => GetBeforStringS(-span);

    /// <param name="span">The time still to run, as a positive span.</param>
    public static string GetBeforStringS(TimeSpan span)
    {
        var minutes = (int)span.TotalMinutes;
        return minutes >= 1
            ? Text("timeCom_Remain_Minutes", minutes)
            : Text("timeCom_Remain_Seconds", Math.Max(0, (int)span.TotalSeconds));
    }

    public static string GetRemainStringS_FromString(string text) => GetRemainStringS(GetTimeSpan_FromString(text));

    public static string GetBeforStringS_FromString(string text) => GetBeforStringS(GetTimeSpan_FromString(text));

    /// <summary>The time left to a moment behind its title, or the finish text once it has passed.</summary>
    public static string GetRemainStringPack_FromString(string titleKey, string text, string finishKey)
    {
        var span = GetTimeSpan_FromString(text);
        return span.TotalMinutes < 0 || string.IsNullOrEmpty(finishKey)
            ? Title(titleKey) + GetRemainStringL(span)
            : M_MESSAGE_MULTI_DICT.GetText(finishKey);
    }

    /// <summary>The time since a moment behind its title, or the finish text while it lies ahead.</summary>
    public static string GetBeforeStringPack_FromString(string titleKey, string text, string finishKey)
    {
        var span = GetTimeSpan_FromString(text);
        return span.TotalMinutes > 0 || string.IsNullOrEmpty(finishKey)
            ? Title(titleKey) + GetBeforeStringL(span)
            : M_MESSAGE_MULTI_DICT.GetText(finishKey);
    }

    public static string GetTimeRangeString(DateTime? start, DateTime? end) => (start, end) switch
    {
        (null, null) => "",
        ({ } from, null) => Day(from) + " ～",
        (null, { } until) => "～ " + Day(until),
        ({ } from, { } until) => $"{Day(from)} ～ {Day(until)}",
    };

    public static string GetTimeRangeString_FromString(string start, string end) => GetTimeRangeString(Bound(start), Bound(end));

    public static string GetLoginBonusPeriod(string start, string end)
    {
        var (from, until) = (DateOrLast(start), DateOrLast(end));
        return Text("mesLogin_Bonus_period", from.Month, from.Day, until.Month, until.Day);
    }

    public static int GetDayOfWeek(string text) => (int)DateOrLast(text).DayOfWeek;

    private static DateTime DateOrLast(string text) => DateText.ParseOrDefault(string.IsNullOrEmpty(text) ? NoDate : text);

    private static string Title(string key) => string.IsNullOrEmpty(key) ? "" : M_MESSAGE_MULTI_DICT.GetText(key);

    private static string Day(DateTime moment) => moment.ToString("MM/dd HH:mm", CultureInfo.InvariantCulture);

    private static string Text(string key, params object[] values) => TextFormat.Fill(M_MESSAGE_MULTI_DICT.GetText(key), values);
}
