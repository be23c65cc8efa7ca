/*
 * Loads all materials, motions and figures in its constructor, so a finished book is complete and
 * its numbers are unique. Materials and motion texts come first; each figure is then parsed with a
 * callback that finds motions by name.
 */
namespace Quillmoor.ContentBuilder;

/// <summary>All figures in content/figures, by number.</summary>
public sealed class FigureBook
{
    public FigureBook(ContentFolder content)
    {
        MaterialText = content.ReadText(Materials.File);
        Materials = new Materials(MaterialText);
        var motions = content.Files("figures/motions", "*.txt").ToDictionary(path => Path.GetFileNameWithoutExtension(path)!,
            File.ReadAllText);
        Figures = content.Files("figures/units", "*.txt").Select(path => Read(path, motions)).OrderBy(figure => figure.Number).ToList();
        // Twins claim numbers too: a figure 5 with twin 6 clashes with another figure 6, and also
        // with another's twin 6.
        var doubled = Figures.SelectMany(f => f.Twins.Prepend(f.Number)).GroupBy(n => n).FirstOrDefault(g => g.Count() > 1);
        if (doubled != null)
        {
            throw new InvalidDataException($"Two figures have the number {doubled.Key}.");
        }
    }

    public string MaterialText { get; }

    public Materials Materials { get; }

    public IReadOnlyList<FigureRecipe> Figures { get; }

    private static FigureRecipe Read(string path, Dictionary<string, string> motions)
    {
        try
        {
            return FigureRecipe.Parse(File.ReadAllText(path), name =>
                motions.GetValueOrDefault(name) ?? throw new FormatException($"There is no motion \"{name}\"."));
        }
        catch (FormatException error)
        {
            // Adds the path, because the parser's message alone doesn't tell which recipe is
            // wrong.
            throw new InvalidDataException($"{path}: {error.Message}", error);
        }
    }
}
