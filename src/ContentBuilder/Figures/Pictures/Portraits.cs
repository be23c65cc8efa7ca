/*
 * Paints the fixed set of still pictures in Kinds and saves them under one or more unit numbers.
 * Write paints each kind once and stores the same picture for all the numbers, since they share
 * one recipe. Files lists the paths for a number without painting, and both use Needs and FileOf,
 * so a change to the names reaches both.
 */
using SkiaSharp;

namespace Quillmoor.ContentBuilder;

/// <summary>The still pictures of a figure, on a transparent background: the interface adds plates and frames.</summary>
public sealed class Portraits(FigurePainter painter)
{
    private const int IconSize = 192;
    private const int PictureSize = 512;
    private const int DesignSize = 256;

    /// <summary>Design 0 is only used as the fallback of unit 0.</summary>
    private static readonly (string Name, Func<Portraits, FigureRecipe, SKBitmap> Paint)[] Kinds =
    [
        ("icon", (p, r) => p.Face(r, IconSize)),
        ("pict_00", (p, r) => p.Whole(r, r.Motion.Rest, PictureSize, .42f)),
        ("design00", (p, r) => p.Whole(r, r.Motion.Rest, DesignSize, .42f)),
        ("design01", (p, r) => p.Whole(r, r.Motion.Rest, DesignSize, .42f)),
        ("design02", (p, r) => p.Whole(r, r.Motion.Strike, DesignSize, .52f)),
        ("design03", (p, r) => p.Whole(r, r.Motion.Rest, DesignSize, 2.70f)),
    ];

    public static IEnumerable<string> Files(int number) =>
        Kinds.Where(kind => Needs(number, kind.Name)).Select(kind => FileOf(number, kind.Name));

    public void Write(FigureRecipe recipe, IReadOnlyList<int> numbers, string outputFolder)
    {
        foreach (var (name, paint) in Kinds.Where(kind => numbers.Any(number => Needs(number, kind.Name))))
        {
            using var picture = paint(this, recipe);
            foreach (var number in numbers)
            {
                PalettePng.Write(picture, Path.Combine(outputFolder, FileOf(number, name)));
            }
        }
    }

    private static bool Needs(int number, string kind) => number == 0 || kind != "design00";

    /// <summary>
    /// Relative to the output folder: number 7 gives unit/unit_000007_icon.png for the icon.
    /// </summary>
    private static string FileOf(int number, string kind) => $"unit/unit_{number:D6}_{kind}.png";

    /// <summary>A close-up of the figure, with its face slightly below the centre.</summary>
    public SKBitmap Face(FigureRecipe recipe, int size)
    {
        // Pixels per unit as drawn. FigurePainter multiplies by the recipe's size, so dividing by
        // it below makes a large and a small figure fill the icon alike. The vertical origin is
        // moved down by the tilted eye height, which puts the eyes at 52% of the picture's height.
        var scale = size * .56f * recipe.Zoom;
        return painter.Paint(recipe, recipe.Motion.Rest, new View(size, size, scale / recipe.Size, size * .5f,
            size * .52f + recipe.Eyes * MathF.Cos(View.Portrait) * scale)
        {
            Turn = .42f, Tilt = View.Portrait, Samples = 3, Outline = size * .021f,
        });
    }

    /// <summary>
    /// Only one pose is fitted at a time, so the scale can differ between the rest and strike
    /// pictures of a figure.
    /// </summary>
    private SKBitmap Whole(FigureRecipe recipe, Pose pose, int size, float turn) => painter.PaintFitted(recipe, size, (pose, turn))[0];
}
