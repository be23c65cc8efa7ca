/*
 * Paints figures straight from their recipes onto a chequered meadow and writes the result as one
 * PNG. Without a number, the sheet compares all figures, each large and twice at battle size. With
 * a number, it shows every walking and attacking frame of that figure and marks those that touch
 * their border. Both ways share one painter and end in the same private method that saves the
 * surface.
 */
using Quillmoor.Game;
using SkiaSharp;

namespace Quillmoor.ContentBuilder;

/// <summary>Contact sheets for reviewing the figures.</summary>
public sealed class FigureSheets(FigureBook book)
{
    private static readonly SKColor Meadow = SKColor.Parse("#A9CF6A");
    private static readonly SKColor OtherMeadow = SKColor.Parse("#9FC661");

    private readonly FigurePainter _painter = new(book.Materials);

    /// <param name="number">Saves every frame of this figure; null saves all figures side by side.</param>
    public void Save(string path, int? number)
    {
        if (number == null)
        {
            SaveAll(path);
            return;
        }

        // An unknown number throws here, before anything is painted or written.
        SaveFrames(book.Figures.FirstOrDefault(f => f.Number == number) ?? throw new ArgumentException($"There is no figure {number}."),
            path);
    }

    /// <summary>
    /// All figures large, and below each the same figure at battle size: from the front as an opponent, from behind as a unit of one's own.
    /// </summary>
    private void SaveAll(string path)
    {
        const int cell = 210, strip = 84, columns = 9;
        var figures = book.Figures;
        // Rounds up so that a partly filled last row gets its space: 10 figures in 9 columns give
        // (10 + 8) / 9 = 2 rows.
        var rows = (figures.Count + columns - 1) / columns;
        using var surface = SKSurface.Create(new SKImageInfo(columns * cell, rows * (cell + strip)));
        var pictures = new (SKBitmap Large, SKBitmap Front, SKBitmap Back)[figures.Count];
        // Painting runs in parallel, with the one painter used by several threads at once. Each
        // pass writes just its own slot, so the order of the figures holds without a lock. The
        // canvas is touched only afterwards, in a plain loop.
        Parallel.For(0, figures.Count, i => pictures[i] = (
            _painter.PaintFitted(figures[i], cell - 24, (figures[i].Motion.Rest, .42f))[0],
            Opposing(_painter.Paint(figures[i], figures[i].Motion.Walk(1), BattleSheets.ViewOf(1))),
            _painter.Paint(figures[i], figures[i].Motion.Walk(1), BattleSheets.ViewOf(5))));
        var canvas = surface.Canvas;
        canvas.Clear(Meadow);
        using var font = new SKFont(SKTypeface.Default, 15);
        using var ink = new SKPaint { Color = Palette.Ink, IsAntialias = true };
        using var other = new SKPaint { Color = OtherMeadow };
        for (var i = 0; i < figures.Count; i++)
        {
            // Both divisions are between integers: figure 10 lands in column 1 of row 1, at x 210
            // and y 294.
            float x = i % columns * cell, y = i / columns * (cell + strip);
            if ((i / columns + i % columns) % 2 == 0)
            {
                canvas.DrawRect(x, y, cell, cell + strip, other);
            }

            canvas.DrawText($"{figures[i].Number} {figures[i].Name}", x + 8, y + 18, SKTextAlign.Left, font, ink);
            canvas.DrawBitmap(pictures[i].Large, x + 10, y + 14, SKSamplingOptions.Default);
            DrawSmall(canvas, pictures[i].Front, x + cell * .28f, y + cell + strip - 14);
            DrawSmall(canvas, pictures[i].Back, x + cell * .72f, y + cell + strip - 14);
        }

        Save(surface, path);
    }

    /// <summary>Every frame of both sheets of one figure.</summary>
    private void SaveFrames(FigureRecipe figure, string path)
    {
        var sheets = new BattleSheets(_painter);
        // A frame is larger than its cell by this margin on each side. The margin isn't cut off,
        // so long weapons can reach into neighbouring cells.
        const int size = 180, rim = (BattleSheets.FrameSize - size) / 2;
        using var surface = SKSurface.Create(new SKImageInfo(size * Motion.Frames * 2, size * BattleSheets.FrameCount / Motion.Frames));
        var canvas = surface.Canvas;
        canvas.Clear(Meadow);
        using var other = new SKPaint { Color = OtherMeadow };
        using var cut = new SKPaint { Color = SKColors.Red, IsStroke = true, StrokeWidth = 3 };
        foreach (var attack in new[] { false, true })
        {
            var frames = sheets.Frames(figure, attack);
            for (var i = 0; i < frames.Length; i++)
            {
                // The first sheet fills the left half and the attack the right, each with one row
                // per run of Motion.Frames pictures.
                int column = i % Motion.Frames + (attack ? Motion.Frames : 0), row = i / Motion.Frames;
                if ((column + row) % 2 == 0)
                {
                    canvas.DrawRect(column * size, row * size, size, size, other);
                }

                canvas.DrawBitmap(frames[i], column * size - rim, row * size - rim - 25, SKSamplingOptions.Default);
                // The test looks at the whole frame, not at the cell, so a figure that merely
                // leaves its cell gets no red box.
                if (BattleSheets.TouchesBorder(frames[i]))
                {
                    canvas.DrawRect(column * size + 2, row * size + 2, size - 4, size - 4, cut);
                }
            }
        }

        Save(surface, path);
    }

    private static void DrawSmall(SKCanvas canvas, SKBitmap frame, float x, float feet)
    {
        const float scale = .72f;
        using var image = SKImage.FromBitmap(frame);
        var size = frame.Width * scale;
        // Places the picture so that the feet, given as a percentage of its height, stand on the
        // requested line. The width serves as height too, so frames have to be square.
        canvas.DrawImage(image, SKRect.Create(x - size / 2, feet - size * BattleSheets.FeetPercent / 100, size, size),
            new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
    }

    private static SKBitmap Opposing(SKBitmap picture)
    {
        // Recolours the pixels in place and hands back the same bitmap, so pass only a picture
        // that nothing else needs in its old colours.
        SideColour.TurnOpposing(picture.GetPixelSpan());
        return picture;
    }

    private static void Save(SKSurface surface, string path)
    {
        using var picture = SKBitmap.FromImage(surface.Snapshot());
        PngFile.Write(picture, path, colorStep: 1);
    }
}
