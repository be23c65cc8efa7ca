/*
 * Turns each cast recipe into one job that paints a picture sheet. Recipes are parsed and their
 * figures looked up while the jobs are enumerated, so an unknown figure number stops the listing;
 * poses, views and pictures follow only when a job's output runs. Paint then takes the lines in
 * recipe order and saves the sheet once, at the end.
 */
using SkiaSharp;

namespace Quillmoor.ContentBuilder;

/// <summary>
/// Paints figures for screens that are seen before any bundle is there: content/pictures/cast/PATH.txt makes the sheet PATH. Their feet
/// stand on the lower edge.
/// </summary>
public sealed class CastMaker(string projectFolder) : IContentMaker
{
    private const string Recipes = "pictures/cast";

    public IEnumerable<ContentJob> Jobs(ContentFolder content)
    {
        var book = new FigureBook(content);
        // Source code and materials count for all sheets; the recipe and the texts of its figures
        // are appended per job, so editing one figure changes only the fingerprints of sheets that
        // show it.
        var code = SourceFingerprint.Of(projectFolder, "Figures", "Painting") + book.MaterialText;
        return content.Files(Recipes, "*.txt").Select(file =>
        {
            var text = File.ReadAllText(file);
            var path = Path.ChangeExtension(Path.GetRelativePath(Path.Combine(content.Root, Recipes), file), null);
            var lines = RecipeLine.ParseAll(text);
            // The first line holds settings of the whole sheet, such as ppu, and is never painted.
            var cast = lines.Skip(1).Select(line => (Line: line, Figure: Find(book, (int)line.Number("figure")))).ToArray();
            return new ContentJob($"Cast {path}", [$"{path}.png", $"{path}.sheet"], code + text + string.Concat(cast.Select(c => c.Figure.Text)),
                output => Paint(new FigurePainter(book.Materials), lines[0].Number("ppu", 100), cast, Path.Combine(output, $"{path}.png")));
        });
    }

    /// <summary>
    /// Compares only a figure's own number, so the number of a twin is rejected.
    /// </summary>
    private static FigureRecipe Find(FigureBook book, int number) =>
        book.Figures.FirstOrDefault(f => f.Number == number) ?? throw new FormatException($"There is no figure {number}.");

    private static void Paint(FigurePainter painter, float pixelsPerUnit, (RecipeLine Line, FigureRecipe Figure)[] cast, string path)
    {
        var sheet = new SheetWriter(pixelsPerUnit);
        foreach (var (line, figure) in cast)
        {
            var poses = Poses(figure.Motion, line.Word("pose", "rest"));
            var view = ViewOf(line, figure, pixelsPerUnit / 100);
            for (var i = 0; i < poses.Length; i++)
            {
                // A single pose keeps the plain name; several get an index from 0, as in
                // "guard_0", "guard_1".
                sheet.Add(poses.Length > 1 ? $"{line.Part}_{i}" : line.Part, painter.Paint(figure, poses[i], view), []);
            }

            line.CheckAllRead();
        }

        sheet.Save(path);
    }

    /// <summary>"walk" is a picture for each step.</summary>
    private static Pose[] Poses(Motion motion, string name) => name switch
    {
        "rest" => [motion.Rest],
        "strike" => [motion.Strike],
        "walk" => [.. Enumerable.Range(0, Motion.Frames).Select(motion.Walk)],
        _ => throw new FormatException($"There is no pose \"{name}\"."),
    };

    private static View ViewOf(RecipeLine line, FigureRecipe figure, float scale)
    {
        const float ground = .94f;
        var size = line.Numbers("size");
        var (width, height) = (size[0] * scale, size[1] * scale);
        // Recipe sizes are pixels at 100 pixels per unit. At ppu 200 the scale is 2, so size 120
        // by 150 becomes 240 by 300, with the figure centred at 120 and its ground at 282.
        return new View((int)width, (int)height, line.Number("unit") * scale / figure.Size, width / 2, height * ground)
        {
            Turn = line.Number("turn") * MathF.PI / 180, Tilt = View.Portrait, Samples = 2, Outline = line.Number("line", 3) * scale,
        };
    }
}
