using System.Text;

namespace Quillmoor.Game;

public static class Json
{
    private const int Indent = 4;

    /// <summary>Formats a response for reading, even if it is invalid. Text within quotes isn't changed.</summary>
    public static string ToReadable(string text)
    {
        if (string.IsNullOrEmpty(text))
        {
            return text;
        }

        var readable = new StringBuilder();
        var (start, level, isQuoted) = (0, 0, false);
        for (var i = 0; i < text.Length; i++)
        {
            isQuoted ^= i > 0 && text[i] == '"' && text[i - 1] != '\\';
            (int End, int Step)? cut = text[i] switch
            {
                _ when isQuoted => null,
                '{' or '[' => (i + 1, 1),
                '}' or ']' => (i, -1),
                ',' when i + 1 < text.Length && text[i + 1] == '"' => (i + 1, 0),
                _ => null,
            };
            if (cut is var (end, step))
            {
                level += step;
                readable.Append(text, start, end - start).Append('\n').Append(' ', Indent * Math.Max(level, 0));
                start = end;
            }
        }

        return readable.Append(text, start, text.Length - start).ToString();
    }
}
