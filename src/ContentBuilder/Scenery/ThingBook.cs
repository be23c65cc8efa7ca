using System.Globalization;
using SkiaSharp;

namespace Quillmoor.ContentBuilder;

/// <summary>
/// Small models shown by icons and landscapes, from content/pictures/things. A word such as $color in a recipe is a setting that the caller
/// may choose; its default is in the first line of the recipe.
/// </summary>
public sealed class ThingBook
{
    /// <summary>Height of a standing thing's base in its picture, as a fraction from the top.</summary>
    public const float FootHeight = .80f;

    private readonly Dictionary<string, string> _recipes;
    private readonly Materials _materials;

    public ThingBook(ContentFolder content)
    {
        var materialText = content.ReadText(Materials.File);
        _materials = new Materials(materialText);
        _recipes = content.Files("pictures/things", "*.txt")
            .ToDictionary(file => Path.GetFileNameWithoutExtension(file)!, File.ReadAllText);
        Fingerprint = materialText;
    }

    /// <summary>Covers what all things depend on: the materials.</summary>
    public string Fingerprint { get; }

    public IEnumerable<string> Names => _recipes.Keys;

    /// <summary>Covers the things that a recipe names. A word that only looks like one merely causes some needless painting.</summary>
    public string FingerprintOf(string recipe) =>
        string.Concat(recipe.Split([' ', '=', ',', '\n']).Distinct().Select(word => _recipes.GetValueOrDefault(word)));

    /// <summary>An icon: the thing in the centre of a square.</summary>
    public SKBitmap Icon(string name, int size, Func<string, string, string> choose)
    {
        var (view, parts) = Read(name, choose);
        var scale = size * .425f * view.Number("zoom", 1);
        return Paint(name, parts,
            new View(size, size, scale, size * .5f - view.Number("right") * scale, size * .5f + view.Number("up") * scale)
        {
            Turn = view.Number("turn", 14) * MathF.PI / 180,
            Tilt = view.Number("tilt", 10) * MathF.PI / 180,
            Samples = size > 150 ? 3 : 4,
            Outline = Math.Max(1.5f, size * float.Parse(choose("outline", view.Word("outline", ".030")), CultureInfo.InvariantCulture)),
            Grounded = false,
        });
    }

    /// <summary>A thing that stands in a landscape.</summary>
    public SKBitmap Standing(string name, int size, float pixelsPerUnit, float tilt, float outline, Func<string, string, string> choose)
    {
        var (_, parts) = Read(name, choose);
        return Paint(name, parts,
            new View(size, size, pixelsPerUnit, size / 2f, size * FootHeight) { Tilt = tilt, Samples = 3, Outline = outline });
    }

    private SKBitmap Paint(string name, IReadOnlyList<RecipeLine> parts, View view)
    {
        var painter = ModelPainter.Mine;
        painter.Model.Detail = 1.5f;
        FigureBuilder.MakeThing(painter.Model, name, parts, _materials);
        return painter.Paint(painter.Model, view);
    }

    private (RecipeLine View, IReadOnlyList<RecipeLine> Parts) Read(string name, Func<string, string, string> choose)
    {
        var text = _recipes.GetValueOrDefault(name) ?? throw new FormatException($"There is no thing \"{name}\".");
        var view = RecipeLine.ParseAll(text)[0];
        foreach (var key in view.Keys.OrderByDescending(k => k.Length))
        {
            text = text.Replace("$" + key, choose(key, view.Word(key)), StringComparison.Ordinal);
        }

        return (view, RecipeLine.ParseAll(text).Skip(1).ToArray());
    }
}
