using SkiaSharp;

namespace Quillmoor.ContentBuilder;

/// <summary>Paints a wide view for each recipe: content/pictures/landscapes/PATH.txt makes the picture PATH.</summary>
public sealed class SceneryMaker(string projectFolder) : IContentMaker
{
    private const string Recipes = "pictures/landscapes";

    public IEnumerable<ContentJob> Jobs(ContentFolder content)
    {
        var code = SourceFingerprint.Of(projectFolder, "Painting", "Scenery");
        return content.Files(Recipes, "*.txt").Select(file =>
        {
            var recipe = File.ReadAllText(file);
            var picture = Path.ChangeExtension(Path.GetRelativePath(Path.Combine(content.Root, Recipes), file), ".png");
            return new ContentJob($"Landscape {picture}", [picture], code + recipe, output => Paint(recipe, Path.Combine(output, picture)));
        });
    }

    private static void Paint(string recipe, string path)
    {
        var lines = RecipeLine.ParseAll(recipe);
        var size = lines[0].Numbers("size");
        using var picture = new SKBitmap((int)size[0], (int)size[1]);
        using (var canvas = new SKCanvas(picture))
        {
            new Landscape(new SKSize(size[0], size[1])).Paint(canvas, lines.Skip(1));
        }

        PngFile.Write(picture, path, colorStep: 1);
    }
}
