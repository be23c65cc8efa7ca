namespace Quillmoor.ContentBuilder;

/// <summary>Paints a wide view for each recipe: content/pictures/landscapes/PATH.txt makes the picture PATH.</summary>
public sealed class SceneryMaker(string projectFolder) : IContentMaker
{
    private const string Recipes = "pictures/landscapes";

    public IEnumerable<ContentJob> Jobs(ContentFolder content)
    {
        var box = new PaintBox(content);
        var shared = SourceFingerprint.Of(projectFolder, "Painting", "Scenery", "Figures") + box.Fingerprint;
        return content.Files(Recipes, "*.txt").Select(file =>
        {
            var recipe = File.ReadAllText(file);
            var picture = Path.ChangeExtension(Path.GetRelativePath(Path.Combine(content.Root, Recipes), file), ".png");
            return new ContentJob($"Landscape {picture}", [picture], shared + recipe + box.FingerprintOf(recipe), output =>
            {
                using var view = Landscape.Paint(RecipeLine.ParseAll(recipe), 0, box);
                PngFile.Write(view, Path.Combine(output, picture), colorStep: 1);
            });
        });
    }
}
