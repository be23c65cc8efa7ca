using SkiaSharp;

namespace Quillmoor.ContentBuilder;

/// <summary>Paints a picture "resources/Interface/NAME" for each landscape content/pictures/scenery/NAME.txt.</summary>
public sealed class SceneryMaker(string projectFolder) : IContentMaker
{
    public IEnumerable<ContentJob> Jobs(ContentFolder content)
    {
        var code = SourceFingerprint.Of(projectFolder, "Painting", "Scenery");
        foreach (var file in content.Files("pictures/scenery", "*.txt"))
        {
            var name = Path.GetFileNameWithoutExtension(file);
            var recipe = File.ReadAllText(file);
            var picture = $"resources/Interface/{name}.png";
            yield return new ContentJob($"Landscape {name}", [picture], code + recipe, output => Paint(recipe, Path.Combine(output, picture)));
        }
    }

    private static void Paint(string recipe, string path)
    {
        var lines = SpriteLine.ParseAll(recipe);
        var size = lines[0].Size(1);
        using var picture = new SKBitmap((int)size.Width, (int)size.Height);
        using (var canvas = new SKCanvas(picture))
        {
            new Landscape(size).Paint(canvas, lines.Skip(1));
        }

        picture.SavePng(path);
    }
}
