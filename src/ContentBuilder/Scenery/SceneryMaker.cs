namespace Quillmoor.ContentBuilder;

/// <summary>
/// Paints a wide view for each recipe: content/pictures/landscapes/PATH.txt makes the picture PATH. A recipe that begins with "background"
/// is only painted as a part of other pictures.
/// </summary>
public sealed class SceneryMaker(string projectFolder) : IContentMaker
{
    private const string Recipes = "pictures/landscapes";

    public IEnumerable<ContentJob> Jobs(ContentFolder content)
    {
        var box = new PaintBox(content);
        var shared = SourceFingerprint.Of(projectFolder, "Painting", "Scenery", "Figures") + box.Fingerprint;
        foreach (var file in content.Files(Recipes, "*.txt"))
        {
            var recipe = File.ReadAllText(file);
            if (recipe.StartsWith("background", StringComparison.Ordinal))
            {
                continue;
            }

            var picture = Path.ChangeExtension(Path.GetRelativePath(Path.Combine(content.Root, Recipes), file), ".png");
            yield return new ContentJob($"Landscape {picture}", [picture], shared + recipe + box.FingerprintOf(recipe), output =>
            {
                using var view = Landscape.Paint(RecipeLine.ParseAll(recipe), 0, box);
                PngFile.Write(view, Path.Combine(output, picture), colorStep: 1);
            });
        }
    }
}
