namespace Quillmoor.ContentBuilder;

/// <summary>Paints a sheet of flat sprites for each recipe: content/pictures/sheets/PATH.txt makes PATH.</summary>
public sealed class InterfaceMaker(string projectFolder) : IContentMaker
{
    private const string Recipes = "pictures/sheets";

    public IEnumerable<ContentJob> Jobs(ContentFolder content)
    {
        var box = new PaintBox(content);
        var shared = SourceFingerprint.Of(projectFolder, "Painting", "Interface") + box.Fingerprint;
        return content.Files(Recipes, "*.txt").Select(file =>
        {
            var recipe = File.ReadAllText(file);
            var sheet = Path.ChangeExtension(Path.GetRelativePath(Path.Combine(content.Root, Recipes), file), null);
            return new ContentJob($"Sheet {sheet}", [$"{sheet}.png", $"{sheet}.sheet"], shared + recipe,
                output => Paint(recipe, box, Path.Combine(output, $"{sheet}.png")));
        });
    }

    private static void Paint(string recipe, PaintBox box, string path)
    {
        var lines = RecipeLine.ParseAll(recipe);
        var sheet = new SheetWriter(lines[0].Number("ppu", 100));
        foreach (var line in lines.Skip(1))
        {
            foreach (var piece in Piece.FromLine(line, box))
            {
                sheet.Add(piece.Name, piece.Size, line.Numbers("border"), piece.Paint);
            }

            line.CheckAllRead();
        }

        sheet.Save(path);
    }
}
