/*
 * Turns the written text of a template value into an object of a requested type. TryRead removes
 * quotes, picks a reader by type and gives false with a null value when the text doesn't fit; the
 * caller can then use Describe to say what was expected. Numbers and the parts of vectors go
 * through Arithmetic, so a calculation can stand where a number can. Nothing here keeps state or
 * reports errors itself.
 */
using System.Globalization;
using System.Numerics;

namespace Quillmoor.Engine;

/// <summary>Parses numbers, flags, texts, enumerations, colours and vectors.</summary>
internal static class PlainValue
{
    public static bool Is(Type type)
    {
        // A nullable type counts as the type it wraps, so int? is read like int.
        type = Nullable.GetUnderlyingType(type) ?? type;
        return type.IsPrimitive || type.IsEnum || type == typeof(string) || type == typeof(Rgba) || type == typeof(Vector2)
            || type == typeof(Vector3) || type == typeof(Vector4);
    }

    /// <summary>Describes the written form of a type, for error messages.</summary>
    public static string Describe(Type type)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        return type switch
        {
            _ when type == typeof(bool) => "true or false",
            _ when type == typeof(float) || type == typeof(double) => "a number",
            _ when type == typeof(Rgba) => "a colour such as #3A2140",
            _ when type == typeof(Vector2) => "x,y",
            _ when type == typeof(Vector3) => "x,y or x,y,z",
            { IsEnum: true } => "one of " + string.Join(", ", Enum.GetNames(type).Take(12)),
            _ => "a whole number",
        };
    }

    /// <summary>
    /// Null stands for failure in all readers, so none of them may return null for text that is
    /// valid.
    /// </summary>
    public static bool TryRead(Type type, string text, out object? value)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        text = Outline.Plain(text);
        // Flags of an enumeration can be joined with "|": "A|B" becomes "A,B", the form that
        // Enum.TryParse combines. Names are case-sensitive.
        value = type switch
        {
            _ when type == typeof(string) => text,
            _ when type == typeof(bool) => text is "true" ? true : text is "false" ? false : null,
            _ when type == typeof(char) => text.Length == 1 ? text[0] : null,
            _ when type == typeof(Rgba) => ReadColour(text),
            _ when type == typeof(Vector2) => ReadVector(text) is { } v ? new Vector2(v.X, v.Y) : null,
            _ when type == typeof(Vector3) => ReadVector(text) is { } v ? new Vector3(v.X, v.Y, v.Z) : null,
            _ when type == typeof(Vector4) => ReadVector(text),
            { IsEnum: true } => Enum.TryParse(type, text.Replace('|', ','), out var named) ? named : null,
            _ => ReadNumber(type, text),
        };
        return value is not null;
    }

    /// <summary>Two to four numbers; missing ones are 0. A single number applies to x, y and z.</summary>
    public static Vector4? ReadVector(string text)
    {
        Span<float> numbers = stackalloc float[4];
        var count = 0;
        foreach (var part in Outline.Split(text, ','))
        {
            // The count is tested before the write below, so a fifth number makes the text invalid
            // instead of running past the span.
            if (count == 4 || !Arithmetic.TryEvaluate(part, out var number))
            {
                return null;
            }

            numbers[count++] = (float)number;
        }

        return count == 1 ? new Vector4(numbers[0], numbers[0], numbers[0], 0) : new Vector4(numbers);
    }

    /// <summary>One number for all directions, or two, or three. Depth is only scaled if written.</summary>
    public static Vector3? ReadScale(string text) =>
        ReadVector(text) is { } v ? new Vector3(v.X, v.Y, text.Count(c => c == ',') == 2 ? v.Z : 1) : null;

    /// <summary>A colour, optionally followed by "*0.5" to reduce its opacity.</summary>
    private static Rgba? ReadColour(string text)
    {
        var parts = text.Split('*');
        // Stays 1 without a "*", because the evaluation below is then skipped. "#3A2140*0.5"
        // halves the colour's own alpha.
        double opacity = 1;
        return Rgba.TryParse(parts[0].Trim(), out var colour) && (parts.Length == 1 || Arithmetic.TryEvaluate(parts[1], out opacity))
            ? colour.WithAlpha(colour.A * (float)opacity)
            : null;
    }

    private static object? ReadNumber(Type type, string text)
    {
        if (!Arithmetic.TryEvaluate(text, out var number))
        {
            return null;
        }

        // Convert.ChangeType would round 2.5 to 2 without complaint, so fractions are refused for
        // whole-number types first.
        if (type != typeof(float) && type != typeof(double) && number != Math.Floor(number))
        {
            return null;
        }

        try
        {
            // Throws if the number is out of the type's range, such as 300 for a byte; that counts
            // as unreadable text.
            return Convert.ChangeType(number, type, CultureInfo.InvariantCulture);
        }
        catch (OverflowException)
        {
            return null;
        }
    }
}
