using Quillmoor.Engine;
using SkiaSharp;

namespace Quillmoor.ContentBuilder;

/// <summary>
/// The walking and attacking frames of a figure: 7 rows of 8 frames. Row 0 faces the viewer, the next ones turn left, row 6 faces away; the
/// game mirrors rows 1 to 5 for the right. The centre of a frame is its pivot, and the feet are at <see cref="FeetPercent"/>.
/// </summary>
public sealed class BattleSheets(FigurePainter painter)
{
    /// <summary>Width and height of every frame in high quality. The empty borders cost nothing: sheets store them as numbers.</summary>
    public const int FrameSize = 288;

    /// <summary>Height of the feet in a frame, in percent from its top: the anchor in the unit's animation row.</summary>
    public const float FeetPercent = 70;

    /// <summary>Pixels of one model unit, before the figure's own size.</summary>
    public const float PixelsPerModelUnit = 55;

    /// <summary>Pixels per unit of the game, in both qualities: the game draws the small sheets at twice the size.</summary>
    public const float PixelsPerUnit = 100;

    /// <summary>The centre of each range of directions for which the game shows a row, in degrees.</summary>
    private static readonly float[] Facings = [0, 23, 51, 90, 129, 157, 180];

    public static int FrameCount => Facings.Length * Motion.Frames;

    public static View ViewOf(int row) =>
        new(FrameSize, FrameSize, PixelsPerModelUnit, FrameSize * .5f, FrameSize * FeetPercent / 100)
        {
            Turn = Facings[row] * MathF.PI / 180, Samples = 3,
        };

    /// <param name="attack">Paints the attack instead of the walk.</param>
    public SKBitmap[] Frames(FigureRecipe recipe, bool attack)
    {
        var frames = new SKBitmap[FrameCount];
        Parallel.For(0, frames.Length, i => frames[i] = Frame(recipe, attack, i / Motion.Frames, i % Motion.Frames));
        return frames;
    }

    public SKBitmap Frame(FigureRecipe recipe, bool attack, int row, int frame) =>
        painter.Paint(recipe, attack ? recipe.Motion.Attack(frame) : recipe.Motion.Walk(frame).WithLongerStep(StepOf(row)), ViewOf(row));

    /// <summary>
    /// The tilted view shortens steps towards and away from the viewer, but units cross the field at the same speed in all directions.
    /// Longer steps compensate for some of it, as far as legs reach, so that feet hardly slide.
    /// </summary>
    private static float StepOf(int row) => 1 + .35f * MathF.Abs(MathF.Cos(Facings[row] * MathF.PI / 180));

    /// <summary>Writes the sheet in both qualities for each of the figure's numbers.</summary>
    public void Write(FigureRecipe recipe, bool attack, IReadOnlyList<int> numbers, string outputFolder)
    {
        var frames = Frames(recipe, attack);
        var cut = Array.FindIndex(frames, TouchesBorder);
        if (cut >= 0)
        {
            throw new InvalidDataException($"{recipe.Name} leaves its frame in {(attack ? "attack" : "walk")}, " +
                $"row {cut / Motion.Frames}, frame {cut % Motion.Frames}.");
        }

        foreach (var (bundle, pictures) in new[] { ("unit_high", frames), ("unit_low", Array.ConvertAll(frames, Halve)) })
        {
            var name = attack ? "anim_attack" : "anim_walk";
            SheetPacker.Write(pictures, PixelsPerUnit, Path.Combine(outputFolder, bundle), numbers.Select(n => $"unit_{n:D6}_{name}"));
        }
    }

    /// <summary>Ink at the border of a frame means that something was cut off.</summary>
    public static bool TouchesBorder(SKBitmap frame)
    {
        var last = frame.Width - 1;
        return Enumerable.Range(0, frame.Width).Any(i => Filled(i, 0) || Filled(i, last) || Filled(0, i) || Filled(last, i));

        bool Filled(int x, int y) => frame.GetPixelSpan()[(y * frame.Width + x) * 4 + 3] > 0;
    }

    private static SKBitmap Halve(SKBitmap picture)
    {
        var half = new SKBitmap(picture.Width / 2, picture.Height / 2, picture.ColorType, picture.AlphaType);
        var from = picture.GetPixelSpan();
        var to = half.GetPixelSpan();
        for (var y = 0; y < half.Height; y++)
        {
            for (var i = 0; i < half.Width * 4; i++)
            {
                var upper = (y * 2 * picture.Width + i / 4 * 2) * 4 + i % 4;
                var lower = upper + picture.Width * 4;
                to[y * half.Width * 4 + i] = (byte)((from[upper] + from[upper + 4] + from[lower] + from[lower + 4] + 2) / 4);
            }
        }

        return half;
    }
}
