using System.Globalization;

namespace Quillmoor.Game;

/// <summary>Fills texts that come from the server. One with a stray brace is shown as it stands; it must not stop a screen.</summary>
public static class TextFormat
{
    public static string Fill(string text, params object[] values)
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
