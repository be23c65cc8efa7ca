namespace Quillmoor.ContentBuilder;

/// <summary>Paints a sheet "resources/Interface/NAME" for each recipe content/pictures/interface/NAME.txt.</summary>
public sealed class InterfaceMaker(string projectFolder) : IContentMaker
{
    public IEnumerable<ContentJob> Jobs(ContentFolder content)
    {
        var code = SourceFingerprint.Of(projectFolder, "Painting", "Interface");
        var box = new PaintBox(content);
        foreach (var file in content.Files("pictures/interface", "*.txt"))
        {
            var name = Path.GetFileNameWithoutExtension(file);
            var recipe = File.ReadAllText(file);
            var picture = $"resources/Interface/{name}.png";
            yield return new ContentJob($"Interface {name}", [picture, Path.ChangeExtension(picture, ".sheet")], code + box.Fingerprint + recipe,
                output => Paint(recipe, box, Path.Combine(output, picture)));
        }
    }

    private static void Paint(string recipe, PaintBox box, string path)
    {
        var lines = SpriteLine.ParseAll(recipe);
        var sheet = new SpriteSheet(lines[0].Number("ppu", 100));
        foreach (var piece in lines.Skip(1).SelectMany(line => Piece.FromLine(line, box)))
        {
            sheet.Add(piece.Name, piece.Size, piece.Line.Numbers("border"), piece.Paint);
        }

        sheet.Save(path);
    }
}
