using System.Globalization;

namespace Quillmoor.Records;

public static class TextFormat
{
    /// <summary>Fills {0}, {1} … of a text that the server delivered. One with a stray brace is shown as it stands.</summary>
    public static string Fill(string text, params object?[] values)
    {
        try
        {
            return string.Format(CultureInfo.InvariantCulture, text, values);
        }
        catch (FormatException)
        {
            return text;
        }
    }
}
