namespace Quillmoor.ContentBuilder;

/// <summary>What all painters of flat pictures share: the coloured sets and the house lettering.</summary>
public sealed class PaintBox(ContentFolder content)
{
    private const string ColorsFile = "pictures/colours.txt";
    private const string LettersFile = "pictures/lettering.txt";

    public IReadOnlyDictionary<string, ColorSet> Colors { get; } = ColorSet.Parse(content.ReadText(ColorsFile));

    public Lettering Letters { get; } = new(content.ReadText(LettersFile));

    /// <summary>The text of both files: whoever paints with them paints again when they change.</summary>
    public string Fingerprint { get; } = content.ReadText(ColorsFile) + content.ReadText(LettersFile);
}
