/*
 * Turns each recipe file below the cast folder into a job that paints one sheet of figures. Jobs
 * loads the figures once and shares them among the jobs; each job hands its parsed recipe to
 * Paint, which adds a sprite per line, or several for a walk, and saves the sheet last. Sizes in a
 * recipe are in pixels of the reference screen and are scaled by ViewOf.
 */
namespace Quillmoor.ContentBuilder;

/// <summary>
/// Paints figures for screens that are shown before any bundle is downloaded: content/pictures/cast/PATH.txt makes the sheet PATH. The pose
/// "walk" makes a sprite for each step.
/// </summary>
public sealed class CastMaker(string projectFolder) : IContentMaker
{
    private const string Recipes = "pictures/cast";

    /// <summary>Height of the feet, as a fraction from the top.</summary>
    private const float Ground = .94f;

    public IEnumerable<ContentJob> Jobs(ContentFolder content)
    {
        var cast = new Cast(content);
        // Joined with the recipe's text below, so a change to the painting code, the figures or
        // the recipe changes the job's fingerprint.
        var shared = SourceFingerprint.Of(projectFolder, "Figures", "Painting", "Scenery") + cast.Fingerprint;
        return content.Files(Recipes, "*.txt").Select(file =>
        {
            var recipe = File.ReadAllText(file);
            var path = Path.ChangeExtension(Path.GetRelativePath(Path.Combine(content.Root, Recipes), file), null);
            return new ContentJob($"Cast {path}", [$"{path}.png", $"{path}.sheet"], shared + recipe,
                output => Paint(cast, RecipeLine.ParseAll(recipe), Path.Combine(output, $"{path}.png")));
        });
    }

    private static void Paint(Cast cast, List<RecipeLine> lines, string path)
    {
        // The first line holds the settings of the whole sheet and makes no sprite; a recipe
        // without lines fails here.
        var pixelsPerUnit = lines[0].Number("ppu", 100);
        var sheet = new SheetWriter(pixelsPerUnit);
        foreach (var line in lines.Skip(1))
        {
            var unit = (int)line.Number("unit");
            var pose = line.Word("pose", "rest");
            var view = ViewOf(line, pixelsPerUnit / 100);
            if (pose == "walk")
            {
                for (var step = 0; step < Motion.Frames; step++)
                {
                    sheet.Add($"{line.Part}_{step}", cast.Paint(unit, $"walk{step}", view), []);
                }
            }
            else
            {
                sheet.Add(line.Part, cast.Paint(unit, pose, view), []);
            }

            line.CheckAllRead();
        }

        sheet.Save(path);
    }

    private static View ViewOf(RecipeLine line, float scale)
    {
        var size = line.Numbers("size");
        // With ppu=200 the scale is 2, so a size of 300,400 gives 600 by 800 pixels with the feet
        // at 752.
        var (width, height) = (size[0] * scale, size[1] * scale);
        return new View((int)width, (int)height, line.Number("scale") * scale, width / 2, height * Ground)
        {
            Turn = line.Number("turn") * MathF.PI / 180, Tilt = View.Portrait, Samples = 2, Outline = line.Number("outline", 3) * scale,
        };
    }
}
