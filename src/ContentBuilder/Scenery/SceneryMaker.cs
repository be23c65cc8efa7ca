using SkiaSharp;

namespace Quillmoor.ContentBuilder;

/// <summary>Paints a wide view for each recipe: content/pictures/landscapes/PATH.txt makes the picture PATH.</summary>
public sealed class SceneryMaker(string projectFolder) : IContentMaker
{
    private const string Recipes = "pictures/landscapes";

    public IEnumerable<ContentJob> Jobs(ContentFolder content)
    {
        var (box, cast) = (new PaintBox(content), new Cast(content));
        var code = SourceFingerprint.Of(projectFolder, "Painting", "Scenery", "Figures") + box.Fingerprint;
        return content.Files(Recipes, "*.txt").Select(file =>
        {
            var recipe = File.ReadAllText(file);
            var picture = Path.ChangeExtension(Path.GetRelativePath(Path.Combine(content.Root, Recipes), file), ".png");
            var fingerprint = code + recipe + (recipe.Contains("\nfigure ", StringComparison.Ordinal) ? cast.Fingerprint : "");
            return new ContentJob($"Landscape {picture}", [picture], fingerprint, output =>
            {
                using var view = Paint(recipe, box, cast);
                PngFile.Write(view, Path.Combine(output, picture), colorStep: 1);
            });
        });
    }

    private static SKBitmap Paint(string recipe, PaintBox box, Cast cast)
    {
        var lines = RecipeLine.ParseAll(recipe);
        var size = lines[0].Numbers("size");
        var picture = new SKBitmap((int)size[0], (int)size[1]);
        using var canvas = new SKCanvas(picture);
        new Landscape(new SKSize(size[0], size[1]), box.Colors, box.Things, cast).Paint(canvas, lines.Skip(1));
        return picture;
    }
}
