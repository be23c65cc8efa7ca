namespace Quillmoor.ContentBuilder;

/// <summary>What all painters of flat pictures share: the coloured sets, the house lettering and the things on icons.</summary>
public sealed class PaintBox(ContentFolder content)
{
    private const string ColorsFile = "pictures/colours.txt";
    private const string LettersFile = "pictures/lettering.txt";

    public IReadOnlyDictionary<string, ColorSet> Colors { get; } = ColorSet.Parse(content.ReadText(ColorsFile));

    public Lettering Letters { get; } = new(content.ReadText(LettersFile));

    public ThingBook Things { get; } = new(content);

    /// <summary>The text of all these: whoever paints with them paints again when they change.</summary>
    public string Fingerprint => content.ReadText(ColorsFile) + content.ReadText(LettersFile) + Things.Fingerprint;
}
