/*
 * Turns recipe files into content jobs, each with its output paths, a fingerprint of what it
 * depends on, and the work itself. Jobs reads a recipe and chooses between one job for a whole
 * sheet and one job for each picture; in both cases Piece expands the lines and paints them. The
 * first line of a recipe holds settings for all of it, so pieces start at the second.
 */
using SkiaSharp;

namespace Quillmoor.ContentBuilder;

/// <summary>
/// Paints flat sprites and icons from content/pictures/sheets. A recipe PATH.txt that begins with "sheet" makes one sheet PATH; one
/// that begins with "pictures" makes a picture PATH/NAME for each line.
/// </summary>
public sealed class InterfaceMaker(string projectFolder) : IContentMaker
{
    private const string Recipes = "pictures/sheets";

    public IEnumerable<ContentJob> Jobs(ContentFolder content)
    {
        var box = new PaintBox(content);
        var shared = SourceFingerprint.Of(projectFolder, "Painting", "Interface", "Effects", "Scenery", "Figures") + box.Fingerprint;
        return content.Files(Recipes, "*.txt").SelectMany(file =>
        {
            var recipe = File.ReadAllText(file);
            var path = Path.ChangeExtension(Path.GetRelativePath(Path.Combine(content.Root, Recipes), file), null);
            // Any recipe that does not start with exactly this word, in lower case, becomes a
            // sheet.
            return recipe.StartsWith("pictures", StringComparison.Ordinal)
                ? PictureJobs(path, recipe, shared, box)
                : [new ContentJob($"Sheet {path}", [$"{path}.png", $"{path}.sheet"], shared + recipe + box.FingerprintOf(recipe),
                    output => PaintSheet(recipe, box, Path.Combine(output, $"{path}.png")))];
        });
    }

    private static IEnumerable<ContentJob> PictureJobs(string folder, string recipe, string shared, PaintBox box)
    {
        var lines = RecipeLine.ParseAll(recipe);
        var pixelsPerUnit = lines[0].Number("ppu", 100);
        foreach (var piece in lines.Skip(1).SelectMany(line => Piece.FromLine(line, box)))
        {
            // The name alone makes the path, so names must differ within a recipe.
            var path = $"{folder}/{piece.Name}.png";
            yield return new ContentJob($"Picture {path}", [path], shared + piece.Line + box.FingerprintOf(piece.Line.ToString()), output =>
            {
                using var picture = piece.ToPicture(pixelsPerUnit);
                // Painting reads the line's settings as it needs them, so this check has to follow
                // it.
                piece.Line.CheckAllRead();
                PngFile.Write(picture, Path.Combine(output, path));
            });
        }
    }

    private static void PaintSheet(string recipe, PaintBox box, string path)
    {
        var lines = RecipeLine.ParseAll(recipe);
        var pixelsPerUnit = lines[0].Number("ppu", 100);
        var sheet = new SheetWriter(pixelsPerUnit);
        var pieces = lines.Skip(1).SelectMany(line => Piece.FromLine(line, box)).ToArray();
        var pictures = new SKBitmap[pieces.Length];
        // Pieces of one line share that line, and all share the box, so both are used by several
        // threads at once. Storing by index keeps the recipe's order, whichever piece is finished
        // first.
        Parallel.For(0, pieces.Length, i => pictures[i] = pieces[i].ToPicture(pixelsPerUnit));
        foreach (var (piece, picture) in pieces.Zip(pictures))
        {
            sheet.Add(piece.Name, picture, piece.Line.Numbers("border"));
            piece.Line.CheckAllRead();
        }

        sheet.Save(path);
    }
}
