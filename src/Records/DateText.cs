using System.Globalization;

namespace Quillmoor.Records;

/// <summary>Dates as they travel: "yyyy-MM-dd HH:mm:ss", the server's wall time on every device.</summary>
public static class DateText
{
    public const string Format = "yyyy-MM-dd HH:mm:ss";

    /// <summary>A moment that every test takes as long past when the text is no date.</summary>
    public static DateTime ParseOrDefault(string text) => TryParse(text, out var date) ? date : default;

    public static bool TryParse(string text, out DateTime date) =>
        DateTime.TryParseExact(text, Format, CultureInfo.InvariantCulture, DateTimeStyles.None, out date);

    public static string Write(DateTime date) => date.ToString(Format, CultureInfo.InvariantCulture);

    /// <summary>
    /// Whether the game's now lies within both moments, themselves included. A text that is empty or no date leaves that side open.
    /// </summary>
    public static bool IsNowWithin(string start, string end)
    {
        var now = RecordContext.Now();
        return (!TryParse(start, out var from) || from <= now) && (!TryParse(end, out var until) || now <= until);
    }
}
