using System.Globalization;

namespace Quillmoor.Records;

/// <summary>Dates in the format of server and tables: "yyyy-MM-dd HH:mm:ss", in the server's local time on every device.</summary>
public static class DateText
{
    public const string Format = "yyyy-MM-dd HH:mm:ss";

    /// <summary>A day alone is its midnight.</summary>
    private static readonly string[] Readable = [Format, "yyyy-MM-dd"];

    /// <summary>Returns a date that every check treats as long past when the text isn't a date.</summary>
    public static DateTime ParseOrDefault(string text) => TryParse(text, out var date) ? date : default;

    public static bool TryParse(string text, out DateTime date) =>
        DateTime.TryParseExact(text, Readable, CultureInfo.InvariantCulture, DateTimeStyles.None, out date);

    public static string Write(DateTime date) => date.ToString(Format, CultureInfo.InvariantCulture);

    /// <summary>Whether the current game time is within both moments, see <see cref="IsWithin"/>.</summary>
    public static bool IsNowWithin(string start, string end) => IsWithin(RecordContext.Now(), start, end);

    /// <summary>Both moments are inclusive. A text that is empty or not a date doesn't limit its side.</summary>
    public static bool IsWithin(DateTime moment, string start, string end) =>
        (!TryParse(start, out var from) || from <= moment) && (!TryParse(end, out var until) || moment <= until);
}
