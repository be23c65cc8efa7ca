using System.Globalization;

namespace Quillmoor.Records;

public static class TextFormat
{
    /// <summary>Fills in {0}, {1} … in a text from the server. A text with a stray brace is returned unchanged.</summary>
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
