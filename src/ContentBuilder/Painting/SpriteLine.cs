/*
 * Splits a recipe's text into lines of ordered words and named settings, which stay text until a
 * reader such as Number or Size converts them, so a malformed number fails only when it is asked
 * for.
 */
using System.Globalization;
using SkiaSharp;

namespace Quillmoor.ContentBuilder;

/// <summary>One line of a picture recipe: plain words, then settings written as key=value. "#" begins a remark line.</summary>
public sealed record SpriteLine(IReadOnlyList<string> Words, IReadOnlyDictionary<string, string> Settings)
{
    public static IReadOnlyList<SpriteLine> ParseAll(string text) => text
        .Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries)
        .Where(line => !line.StartsWith('#'))
        .Select(Parse)
        .ToArray();

    public string Text(string key, string otherwise = "") => Settings.GetValueOrDefault(key, otherwise);

    public float Number(string key, float otherwise = 0) => Settings.TryGetValue(key, out var value) ? ParseNumber(value) : otherwise;

    public IReadOnlyList<string> List(string key) =>
        Settings.TryGetValue(key, out var value) ? value.Split(',', StringSplitOptions.RemoveEmptyEntries) : [];

    public IReadOnlyList<float> Numbers(string key) => List(key).Select(ParseNumber).ToArray();

    /// <summary>A word such as "120x80".</summary>
    public SKSize Size(int word)
    {
        var sides = Words[word].Split('x');
        return new SKSize(ParseNumber(sides[0]), ParseNumber(sides[1]));
    }

    private static SpriteLine Parse(string line)
    {
        var parts = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        // Only the first "=" splits, so a=b=c gives the key a and the value b=c. A key written
        // twice in one line makes ToDictionary throw an ArgumentException.
        var settings = parts.Where(p => p.Contains('=')).Select(p => p.Split('=', 2)).ToDictionary(p => p[0], p => p[1]);
        return new SpriteLine(parts.Where(p => !p.Contains('=')).ToArray(), settings);
    }

    /// <summary>
    /// The invariant culture reads 1.5 alike on machines whose own decimal sign is a comma.
    /// </summary>
    private static float ParseNumber(string text) => float.Parse(text, CultureInfo.InvariantCulture);
}
