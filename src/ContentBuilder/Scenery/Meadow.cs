/*
 * Scatters small plants over a band of ground. Tufts and Heather both go through Scatter, which
 * picks the places and calls back to draw one plant at each. Plants are drawn around the origin
 * and grow towards negative y, so the caller has to move and scale the canvas first. One random
 * generator, started from the seed, feeds both places and plants, so the same arguments repeat the
 * same meadow.
 */
using SkiaSharp;
using static Quillmoor.ContentBuilder.Drawing;

namespace Quillmoor.ContentBuilder;

/// <summary>The plants of the moor: grass, small flowers and heather. They get larger towards the lower end of their band.</summary>
public static class Meadow
{
    private static readonly SKColor Blade = SKColor.Parse("#5F9148");
    private static readonly SKColor[] Petals = [SKColor.Parse("#FFFDF6"), SKColor.Parse("#F9B3C0"), SKColor.Parse("#FFE07A")];
    private static readonly SKColor[] Bells = [SKColor.Parse("#8E5AA8"), SKColor.Parse("#B983CC"), SKColor.Parse("#E0B2E2")];

    public static void Tufts(SKCanvas canvas, SKRect band, int count, int seed) =>
        Scatter(canvas, band, count, seed, random => Tuft(canvas, random));

    public static void Heather(SKCanvas canvas, SKRect band, int count, int seed) =>
        Scatter(canvas, band, count, seed, random => HeatherBush(canvas, random));

    /// <summary>Grass, or occasionally a few flowers.</summary>
    public static void Tuft(SKCanvas canvas, Random random)
    {
        // 0 to 5 give grass, two cases in three; 6, 7 and 8 select the three petal colours, so the
        // 9 has to grow with Petals.
        var kind = random.Next(9);
        if (kind < 6)
        {
            Grass(canvas);
        }
        else
        {
            Flowers(canvas, Petals[kind - 6]);
        }
    }

    public static void HeatherBush(SKCanvas canvas, Random random)
    {
        canvas.Oval(1, 1, 15, 4.5f, Fill(SKColor.Parse("#3D6B4A").Fade(.45f)));
        // The layers have 9, 7 and 5 bells. Each is narrower than the one before and sits further
        // up and left, so the lighter colours end up as highlights.
        for (var layer = 0; layer < Bells.Length; layer++)
        {
            for (var i = 0; i < 9 - layer * 2; i++)
            {
                var x = (random.NextSingle() - .5f) * (26 - layer * 5);
                canvas.Oval(x - layer, -3 - random.NextSingle() * 8 - layer * 1.5f, 4 - layer * .7f, 4.6f - layer * .9f,
                    Fill(Bells[layer]));
            }
        }
    }

    private static void Grass(SKCanvas canvas)
    {
        for (var side = -1; side < 2; side++)
        {
            using var blade = new SKPathBuilder();
            blade.MoveTo(side * 2.4f, 0);
            blade.QuadTo(side * 3.2f, -4, side * 5, side == 0 ? -9 : -6.5f);
            canvas.Shape(blade, Line(side == 0 ? Blade : Palette.Mix(Blade, Palette.Leaf, .5f), 2.1f));
        }
    }

    private static void Flowers(SKCanvas canvas, SKColor petal)
    {
        for (var i = -1; i < 2; i++)
        {
            var (x, y) = (i * 7f, i == 0 ? 4f : 0);
            canvas.Dot(x + .6f, y + 1.3f, 3.1f, Fill(Blade.Fade(.7f)));
            canvas.Oval(x, y, 3, 1.3f, Fill(petal));
            canvas.Oval(x, y, 1.4f, 2.7f, Fill(petal));
            canvas.Dot(x, y, 1.1f, Fill(Palette.Brass));
        }
    }

    private static void Scatter(SKCanvas canvas, SKRect band, int count, int seed, Action<Random> plant)
    {
        var random = new Random(seed);
        // Sorted by depth so that nearer plants cover farther ones. The places are all drawn from
        // the generator before the first plant uses it, so changing a plant's drawing doesn't move
        // the others.
        var places = Enumerable.Range(0, count).Select(_ => (X: random.NextSingle(), Depth: random.NextSingle())).OrderBy(p => p.Depth);
        foreach (var (x, depth) in places.ToArray())
        {
            // Runs from .55 at the top of the band to 1.3 at the bottom.
            var size = .55f + depth * .75f;
            canvas.At(band.Left + x * band.Width, band.Top + depth * band.Height, () => plant(random), 0, size, size);
        }
    }
}
