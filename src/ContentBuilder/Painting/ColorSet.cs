using SkiaSharp;

namespace Quillmoor.ContentBuilder;

/// <summary>Four tones that make a coloured part: its shine, its face from top to bottom, and its edge in the shade.</summary>
public sealed record ColorSet(SKColor Shine, SKColor Upper, SKColor Lower, SKColor Edge)
{
    /// <summary>Reads lines of a name and four colours, as in content/pictures/colours.txt.</summary>
    public static IReadOnlyDictionary<string, ColorSet> Parse(string text) => SpriteLine.ParseAll(text).ToDictionary(
        line => line.Words[0],
        line => new ColorSet(Color(line, 1), Color(line, 2), Color(line, 3), Color(line, 4)));

    private static SKColor Color(SpriteLine line, int word) => SKColor.Parse(line.Words[word]);
}
