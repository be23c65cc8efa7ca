/*
 * Draws parts of scenes straight onto a canvas the caller provides, mostly into a rectangle that
 * sets both place and size. The methods are independent of each other and keep no state; they
 * share only the colours for the books. Each one works from back to front: ink first, slightly
 * larger than the shape, then the colour over it, so that a rim of ink stays visible. The order of
 * the drawing calls is therefore part of the picture. Where chance is used, its seed is fixed or
 * passed in, so the same arguments give the same picture.
 */
using SkiaSharp;
using static Quillmoor.ContentBuilder.Drawing;

namespace Quillmoor.ContentBuilder;

/// <summary>Buildings and their furnishings: walls, floors and what stands along them.</summary>
public static class Buildings
{
    private static readonly SKColor[] Spines =
    [
        Palette.Violet, Palette.Coral, Palette.Teal, Palette.Brass, Palette.Leaf, Palette.Rose, Palette.Plum, Palette.Copper, Palette.Water,
    ];

    /// <summary>Blocks of stone in uneven rows.</summary>
    public static void StoneWall(SKCanvas canvas, SKRect area, SKColor[] colors)
    {
        canvas.Box(area, 0, Vertical(area.Top, area.Bottom, colors[0], colors[1]));
        // The fixed seed keeps the wall the same in every build. One number is drawn per block, so
        // drawing more of them would change the tones of the blocks that follow.
        var random = new Random(3);
        const float Height = 46;
        for (var (y, row) = (area.Top, 0); y < area.Bottom; y += Height, row++)
        {
            // Odd rows start half a block further left, 44 of 88, so the upright joints do not
            // line up. Blocks are shortened at the lower edge only; at the sides they may reach
            // past the area.
            for (var x = area.Left - row % 2 * 44; x < area.Right; x += 88)
            {
                var block = new SKRect(x + 2, y + 2, x + 86, Math.Min(area.Bottom, y + Height - 2));
                var tone = random.NextSingle();
                // The distance from .5 sets the strength: a tone of .9 gives white at .064, a tone
                // of .1 gives ink at .064, and neither exceeds .08.
                canvas.Box(block, 7, Fill((tone > .5f ? SKColors.White : Palette.Ink).Fade(MathF.Abs(tone - .5f) * .16f)));
                canvas.Box(new SKRect(block.Left + 5, block.Top + 2, block.Right - 8, block.Top + 5), 1.5f,
                    Fill(SKColors.White.Fade(.14f)));
                canvas.Box(block, 7, Line(colors[2].Fade(.5f), 2.4f));
            }
        }
    }

    /// <summary>Boards that run towards the viewer.</summary>
    public static void WoodenFloor(SKCanvas canvas, SKRect area, SKColor[] colors)
    {
        canvas.Box(area, 0, Vertical(area.Top, area.Bottom, colors[1], colors[0]));
        // Counts the joints on each side of the middle one: a width of 620 gives 5, so 11 joints
        // in all.
        var half = (int)(area.Width / 2 / 62);
        for (var i = -half; i <= half; i++)
        {
            // Joints are 62 apart at the top and 128 at the bottom, which makes the boards seem to
            // come nearer. The outer ones leave the area at its sides: at a width of 620 the last
            // ends 640 from the middle.
            canvas.Stroke(area.MidX + i * 62, area.Top, area.MidX + i * 128, area.Bottom, Line(colors[2].Fade(.55f), 3));
            canvas.Stroke(area.MidX + i * 62 + 3, area.Top, area.MidX + i * 128 + 5, area.Bottom, Line(SKColors.White.Fade(.12f), 2));
        }

        canvas.Box(new SKRect(area.Left, area.Top - 10, area.Right, area.Top + 6), 0, Fill(colors[2]));
        canvas.Box(new SKRect(area.Left, area.Top - 8, area.Right, area.Top - 4), 0, Fill(SKColors.White.Fade(.20f)));
    }

    /// <summary>A bookcase with books of all colours and a few gaps, or an empty one.</summary>
    public static void Shelf(SKCanvas canvas, SKRect area, int rows, int seed, bool empty)
    {
        var random = new Random(seed);
        canvas.Box(area.Grow(-2, -8, -8, 6), 10, Fill(Palette.Ink.Fade(.30f), 5));
        canvas.Box(area.Grow(3), 11, Fill(Palette.Ink));
        canvas.Box(area, 8, Vertical(area.Top, area.Bottom, Palette.LightWood, Palette.Wood));
        // The distance from one row to the next, with 10 taken off for the top board. Each hollow
        // is 10 lower than that, which leaves a board under it: a height of 310 with 3 rows gives
        // steps of 100 and hollows of 90.
        var height = (area.Height - 10) / rows;
        for (var row = 0; row < rows; row++)
        {
            var hollow = new SKRect(area.Left + 10, area.Top + 10 + row * height, area.Right - 10, area.Top + (row + 1) * height);
            canvas.Box(hollow.Grow(2), 4, Fill(Palette.Ink));
            canvas.Box(hollow, 3, Vertical(hollow.Top, hollow.Bottom, SKColor.Parse("#4A2A33"), Palette.DarkWood));
            // The loop has no step of its own: a gap and a book each move x on by the width just
            // drawn, which is at least 8. An empty shelf skips the loop, but still gets its
            // hollows.
            for (var x = hollow.Left + 3; !empty && x < hollow.Right - 8;)
            {
                var width = 8 + random.NextSingle() * 10;
                // About one place in eight stays a gap as wide as the book would have been. A book
                // that would touch the right side is left out too, though a narrower one may still
                // follow.
                if (random.Next(8) == 0 || x + width > hollow.Right - 2)
                {
                    x += width;
                    continue;
                }

                // Books stand on the board and take .52 to .78 of the row's step. The hollow is 10
                // lower than the step, so steps from about 46 up keep the tallest book inside.
                var book = new SKRect(x, hollow.Bottom - height * (.52f + random.NextSingle() * .26f), x + width - 1.5f, hollow.Bottom - 1);
                var color = Spines[random.Next(Spines.Length)];
                canvas.Box(book.Grow(1.4f), 2.4f, Fill(Palette.Ink));
                canvas.Box(book, 1.6f, Fill(Palette.Mix(color, Palette.Ink, .12f)));
                canvas.Box(new SKRect(book.Left, book.Top + 5, book.Right, book.Top + 8), 0, Fill(Palette.LightBrass.Fade(.8f)));
                canvas.Box(new SKRect(book.Left + 1, book.Top, book.Left + 2.6f, book.Bottom), 0, Fill(SKColors.White.Fade(.28f)));
                x += width;
            }
        }
    }

    /// <summary>A cabinet of drawers with brass knobs.</summary>
    /// <param name="open">The drawer that is open, counted from the upper left; none below 0.</param>
    public static void Drawers(SKCanvas canvas, SKRect area, int rows, int columns, int open)
    {
        canvas.Box(area.Grow(3), 11, Fill(Palette.Ink));
        canvas.Box(area, 8, Vertical(area.Top, area.Bottom, Palette.Wood, Palette.DarkWood));
        // These are steps from drawer to drawer, not sizes. With a width of 212 and 4 columns the
        // step is 50 and a front is 40 wide, which leaves 10 between fronts and 11 at both sides.
        var (width, height) = ((area.Width - 12) / columns, (area.Height - 12) / rows);

        // The open drawer overlaps the one below it, so it is drawn last.
        foreach (var i in Enumerable.Range(0, rows * columns).OrderBy(i => i == open))
        {
            // Drawers count along the rows: with 3 columns, number 4 is the second in the second
            // row.
            var front = SKRect.Create(area.Left + 11 + i % columns * width, area.Top + 11 + i / columns * height, width - 10, height - 10);
            if (i == open)
            {
                // The dark opening and the cream contents are drawn where the closed front would
                // be. Only then is the front moved down and enlarged, so that it seems nearer; the
                // code below draws it and its knob at the new place.
                canvas.Box(front.Grow(2), 5, Fill(Palette.Ink));
                canvas.Box(new SKRect(front.Left + 14, front.Top + 8, front.Right - 24, front.Bottom), 2, Fill(Palette.Cream));
                front.Offset(0, height * .42f);
                front = front.Grow(6);
            }

            canvas.Box(front.Grow(2), 5, Fill(Palette.Ink));
            canvas.Box(front, 4, Vertical(front.Top, front.Bottom, Palette.LightWood, Palette.Wood));
            canvas.Dot(front.MidX, front.MidY, 8, Fill(Palette.Ink));
            canvas.Dot(front.MidX, front.MidY, 5.5f, Fill(Palette.LightBrass));
        }
    }

    /// <summary>A pointed window that lets light in.</summary>
    public static void Window(SKCanvas canvas, SKRect area, SKColor[] colors)
    {
        using var frame = new SKPathBuilder();
        frame.MoveTo(area.Left, area.Bottom);
        // The straight sides end .8 of the width below the tip, where the curves begin, so the
        // area should be higher than that.
        frame.LineTo(area.Left, area.Top + area.Width * .8f);
        frame.QuadTo(area.Left, area.Top + area.Width * .2f, area.MidX, area.Top);
        frame.QuadTo(area.Right, area.Top + area.Width * .2f, area.Right, area.Top + area.Width * .8f);
        frame.LineTo(area.Right, area.Bottom);
        frame.Close();
        canvas.Shape(frame, Line(colors[1].Fade(.35f), 60, 20));
        // Strokes lie half on each side of the path. Each narrower one leaves a rim of the one
        // before: 12 of ink, covered up to 8.5 by stone, and that up to 3 by ink. The glass then
        // hides all that lies inside.
        canvas.Shape(frame, Line(Palette.Ink, 24));
        canvas.Shape(frame, Line(Palette.Stone, 17));
        canvas.Shape(frame, Line(Palette.Ink, 6));
        canvas.Shape(frame, Vertical(area.Top, area.Bottom, colors[0], colors[1]));
        canvas.Stroke(area.MidX, area.Top, area.MidX, area.Bottom, Line(Palette.Ink, 5));
        // The bars follow the width, not the height, and stop 20 above the sill. At 100 by 300
        // they lie 75, 145 and 215 below the top; the next, at 285, would be too low.
        for (var y = area.Top + area.Width * .75f; y < area.Bottom - 20; y += area.Width * .7f)
        {
            canvas.Stroke(area.Left, y, area.Right, y, Line(Palette.Ink, 5));
        }
    }

    /// <summary>An oval carpet with a fringe of colour.</summary>
    public static void Rug(SKCanvas canvas, float x, float y, float width, ColorSet colors) => canvas.At(x, y, () =>
    {
        // Circles are drawn here and flattened to .30 of their height by the last argument of At,
        // so a width of 200 gives an oval about 60 high.
        canvas.Dot(0, 0, width / 2 + 5, Fill(Palette.Ink));
        canvas.Dot(0, 0, width / 2, Fill(colors.Lower));
        canvas.Dot(0, 0, width * .43f, Fill(colors.Shine));
        canvas.Dot(0, 0, width * .41f, Fill(colors.Upper));
        using var star = Star(0, 0, 8, width * .34f, width * .22f);
        canvas.Shape(star, Fill(colors.Lower));
        canvas.Dot(0, 0, width * .13f, Fill(colors.Shine));
    }, 0, 1, .30f);

    /// <summary>A stall's striped roof.</summary>
    public static void Awning(SKCanvas canvas, SKRect area, ColorSet colors)
    {
        // Halving and doubling as whole numbers makes the count even, so the two ends differ in
        // colour: a width of 1150 gives 7, then 6. Narrow roofs still get 4 stripes.
        var count = Math.Max(4, (int)(area.Width / 150) / 2 * 2);
        var width = area.Width / count;
        // All stripes are inked before any is filled. The fills then cover the ink between
        // neighbours and leave it only around the whole roof; in a single pass each stripe's ink
        // would lie over the one to its left.
        for (var pass = 0; pass < 2; pass++)
        {
            for (var i = 0; i < count; i++)
            {
                using var stripe = new SKPathBuilder();
                // The upper edge is .9 as wide as the lower one and centred: over a width of 1000
                // it runs from 50 to 950. Neighbours share their corners, so no gap opens between
                // them.
                stripe.MoveTo(area.Left + (i + .5f) * width * .9f + area.Width * .05f - width * .45f, area.Top);
                stripe.LineTo(area.Left + (i + .5f) * width * .9f + area.Width * .05f + width * .45f, area.Top);
                stripe.LineTo(area.Left + (i + 1) * width, area.Bottom - width * .4f);
                // Half an oval from the right corner back to the left one. It hangs down by .4 of
                // a stripe's width, so its lowest point just reaches the area's bottom.
                stripe.ArcTo(width / 2, width * .4f, 0, SKPathArcSize.Small, SKPathDirection.Clockwise, area.Left + i * width,
                    area.Bottom - width * .4f);
                stripe.Close();
                var color = i % 2 == 0 ? colors.Lower : Palette.Cream;
                canvas.Shape(stripe, pass == 0 ? Line(Palette.Ink, 8)
                    : Vertical(area.Top, area.Bottom, Palette.Mix(color, SKColors.White, .25f), color));
            }
        }
    }

    /// <summary>A low round stage of stone with an inlaid floor.</summary>
    public static void Plaza(SKCanvas canvas, float x, float y, float width)
    {
        const float Rise = 40;
        canvas.Oval(x, y + Rise + 14, width / 2 + 12, width * .15f + 12, Fill(Palette.Ink.Fade(.30f), 8));
        canvas.At(x, y, () =>
        {
            var radius = width / 2;
            // Heights inside At shrink to .30, so the rise is divided by it: 133.3 inside becomes
            // 40 on the canvas.
            canvas.Dot(0, Rise / .30f, radius + 4, Fill(Palette.Ink));
            canvas.Box(new SKRect(-radius - 4, 0, radius + 4, Rise / .30f), 0, Fill(Palette.Ink));
            using (var side = Vertical(0, 0, Palette.Stone, Palette.Stone))
            {
                // Replaces the shader from Vertical with one that runs from left to right, so the
                // side looks round.
                side.Shader = SKShader.CreateLinearGradient(new SKPoint(-radius, 0), new SKPoint(radius, 0),
                    [SKColor.Parse("#DDD2D2"), Palette.Stone, SKColor.Parse("#8A7F99")], SKShaderTileMode.Clamp);
                canvas.DrawCircle(0, Rise / .30f, radius, side);
                canvas.DrawRect(new SKRect(-radius, 0, radius, Rise / .30f), side);
            }

            // The angle 0 points to the viewer. Nine steps of .165 reach 1.485, just under a
            // quarter turn, so the joints stay on the visible front.
            for (var i = -9; i <= 9; i++)
            {
                var (sin, cos) = MathF.SinCos(i * .165f);
                canvas.Stroke(sin * radius, cos * radius, sin * radius, cos * radius + Rise / .30f, Line(Palette.Ink.Fade(.4f), 3));
            }

            canvas.Dot(0, 0, radius + 4, Fill(Palette.Ink));
            (float Size, SKColor Color)[] rings =
                [(1, Palette.Parchment), (.90f, Palette.Ink), (.885f, Palette.Brass), (.83f, Palette.DeepTeal), (.56f, Palette.LightBrass),
                    (.54f, Palette.Teal)];
            // The rings go from large to small because each covers the middle of the one before;
            // what shows of a ring is the difference, such as .015 of the radius for the ink.
            foreach (var (size, color) in rings)
            {
                canvas.Dot(0, 0, radius * size, Fill(color));
            }

            for (var i = 0; i < 34; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / 34);
                canvas.Stroke(sin * radius * .905f, cos * radius * .905f, sin * radius, cos * radius, Line(Palette.Stone, 4));
            }
        }, 0, 1, .30f);
    }
}
