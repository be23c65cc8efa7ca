using System.Numerics;
using Quillmoor.Engine;
using SkiaSharp;

namespace Quillmoor.ContentBuilder;

/// <summary>Makes the battlefields in content/stages: their pictures and the document with their layouts.</summary>
public sealed class StageMaker(string projectFolder) : IContentMaker
{
    private const string Document = "stage/stage.txt";

    /// <summary>The surroundings fill the widest and the tallest window, even while the camera is far away.</summary>
    private static readonly Vector2 FarSize = new(54, 30);

    private static readonly Vector2 MenuSize = new(7.2f, 4.6f);

    public static string GroundPicture(string id) => $"stage/stage_{id}";

    public static string FarPicture(string id) => $"stage/stage_{id}_far";

    public static string MenuPicture(string id) => $"stage/stage_{id}_menu";

    public IEnumerable<ContentJob> Jobs(ContentFolder content)
    {
        var things = new ThingBook(content);
        var shared = SourceFingerprint.Of(projectFolder, "Painting", "Scenery", "Figures") + things.Fingerprint;
        var stages = content.Files("stages", "*.txt").Select(f => new StageRecipe(Path.GetFileNameWithoutExtension(f), File.ReadAllText(f)))
            .ToArray();
        var document = StageDocument.Write(stages);
        yield return new ContentJob("Stages", [Document], document, output => File.WriteAllText(Path.Combine(output, Document), document));
        foreach (var stage in stages)
        {
            var painter = new StagePainter(stage, things);
            yield return Picture($"Stage {stage.Id}", GroundPicture(stage.Id), StagePainter.FieldSize, 100, painter.PaintField);
            yield return Picture($"Stage {stage.Id} from afar", FarPicture(stage.Id), FarSize, 28, painter.PaintSurroundings);
            yield return Picture($"Stage {stage.Id} in the menu", MenuPicture(stage.Id), MenuSize, 75, painter.Paint);

            ContentJob Picture(string name, string path, Vector2 size, float pixelsPerUnit, Func<Vector2, float, SKBitmap> paint) =>
                new(name, [path + ".png", path + ".sheet"], shared + stage.Text + things.FingerprintOf(stage.Text), output =>
                {
                    using var picture = paint(size, pixelsPerUnit);
                    PngFile.Write(picture, Path.Combine(output, path + ".png"), colorStep: 3);
                    File.WriteAllText(Path.Combine(output, path + ".sheet"), Whole(picture, Path.GetFileName(path), pixelsPerUnit)
                        .ToString());
                });
        }
    }

    private static SheetDescription Whole(SKBitmap picture, string name, float pixelsPerUnit) => new(pixelsPerUnit,
        [new SheetEntry(name, 0, 0, picture.Width, picture.Height, picture.Width / 2f, picture.Height / 2f, picture.Width,
            picture.Height)]);
}
