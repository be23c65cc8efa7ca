using SkiaSharp;

namespace Quillmoor.ContentBuilder;

/// <summary>Four tones of a coloured part: its highlight, the top and bottom of its face, and its shaded edge.</summary>
public sealed record ColorSet(SKColor Shine, SKColor Upper, SKColor Lower, SKColor Edge)
{
    /// <summary>Reads lines such as those of content/pictures/colours.txt.</summary>
    public static IReadOnlyDictionary<string, ColorSet> Parse(string text) => RecipeLine.ParseAll(text).ToDictionary(
        line => line.Part,
        line => new ColorSet(Color(line, "shine"), Color(line, "upper"), Color(line, "lower"), Color(line, "edge")));

    private static SKColor Color(RecipeLine line, string tone) => SKColor.Parse(line.Word(tone));
}
