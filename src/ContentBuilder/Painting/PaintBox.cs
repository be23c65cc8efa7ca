using SkiaSharp;

namespace Quillmoor.ContentBuilder;

/// <summary>Shared by all painters of flat pictures: colour sets, letters, and the things, figures and places to show.</summary>
public sealed class PaintBox
{
    private const string ColorsFile = "pictures/colours.txt";
    private const string LettersFile = "pictures/lettering.txt";
    private const string PlacesFolder = "pictures/landscapes";

    private readonly ContentFolder _content;

    public PaintBox(ContentFolder content)
    {
        this._content = content;
        Colors = ColorSet.Parse(content.ReadText(ColorsFile));
        Letters = new Lettering(content.ReadText(LettersFile));
        Headlines = new Headlines(Path.Combine(content.Root, ".."));
        Things = new ThingBook(content);
        Cast = new Cast(content);
        Fingerprint = content.ReadText(ColorsFile) + content.ReadText(LettersFile) + Things.Fingerprint;
    }

    public IReadOnlyDictionary<string, ColorSet> Colors { get; }

    public Lettering Letters { get; }

    public Headlines Headlines { get; }

    public ThingBook Things { get; }

    public Cast Cast { get; }

    /// <summary>Covers everything that any picture may depend on: when it changes, all pictures are painted again.</summary>
    public string Fingerprint { get; }

    /// <summary>What one recipe depends on in addition: the figures, things and places in it, and what those places contain.</summary>
    public string FingerprintOf(string recipe)
    {
        var places = RecipeLine.ParseAll(recipe).Where(l => l.Has("place")).Select(l => _content.ReadText(PlaceFile(l.Word("place"))));
        return (recipe.Contains("unit", StringComparison.Ordinal) ? Cast.Fingerprint : "")
            + Things.FingerprintOf(recipe)
            + string.Concat(places.Select(place => place + FingerprintOf(place)));
    }

    /// <summary>One of the wide views of content/pictures/landscapes.</summary>
    public SKBitmap PaintPlace(string name, int width) =>
        Landscape.Paint(RecipeLine.ParseAll(_content.ReadText(PlaceFile(name))), width, this);

    private static string PlaceFile(string name) => $"{PlacesFolder}/{name}.txt";
}
