/*
 * Paints wood, paper, rope and brass for windows, panels and trays. Window stacks a shadow, an ink
 * rim, four boards from FrameBoards, a paper sheet and, if wanted, four mirrored brass corners;
 * Plank and FrameBoards share Grain, and Window and Paper share Sheet. Irregular lines come from
 * random generators with fixed seeds, created anew within each call, so that equal areas give
 * equal pictures.
 */
using SkiaSharp;
using static Quillmoor.ContentBuilder.Drawing;

namespace Quillmoor.ContentBuilder;

/// <summary>The materials of windows and panels: grained wood, paper with burnt edges and brass fittings.</summary>
public static class Boards
{
    /// <summary>
    /// Window insets the paper by this width and FrameBoards ends its colour gradients there, so
    /// both must use the same value for the shading to span just the visible wood.
    /// </summary>
    private const float FrameWidth = 17;

    private static readonly SKColor Burnt = SKColor.Parse("#D29A5C");
    /// <summary>
    /// Grain, joints, nails and recesses share this tone, so a change here alters them together.
    /// </summary>
    private static readonly SKColor Gap = SKColor.Parse("#5B2F30");
    private static readonly SKColor GrainShine = SKColor.Parse("#FFD9A0");
    private static readonly SKColor PaperTop = SKColor.Parse("#FFF6E2");
    private static readonly SKColor PaperBottom = SKColor.Parse("#F8E6C3");

    /// <summary>A framed sheet of paper with brass corners, or a plain one for small windows.</summary>
    public static void Window(SKCanvas canvas, SKRect area, bool brass)
    {
        // The bottom gives up more than the other sides because the shadow reaches 7 pixels below
        // the frame.
        var frame = area.Grow(-10, -10, -10, -18);
        var radius = brass ? 26 : 20;
        canvas.Box(frame.Grow(1, -5, 1, 7), radius, Fill(Palette.Ink.Fade(.42f), 4));
        canvas.Box(frame.Grow(3), radius + 3, Fill(Palette.Ink));
        canvas.Within(frame, radius, () => FrameBoards(canvas, frame));
        canvas.Box(frame.Grow(-1.5f), radius - 1.5f, Line(GrainShine.Fade(.40f), 2));

        var opening = frame.Grow(-FrameWidth);
        // A dark step between wood and paper. The sheet's own ink rim covers 2.5 of its 4 pixels,
        // which leaves 1.5 in view.
        canvas.Box(opening.Grow(4), 20, Fill(Gap.Fade(.55f)));
        Sheet(canvas, opening, 16);
        if (brass)
        {
            // The signs mirror one drawing into the four corners, so that it points inwards from
            // each.
            BrassCorner(canvas, frame.Left, frame.Top, 1, 1);
            BrassCorner(canvas, frame.Right, frame.Top, -1, 1);
            BrassCorner(canvas, frame.Left, frame.Bottom, 1, -1);
            BrassCorner(canvas, frame.Right, frame.Bottom, -1, -1);
        }
    }

    /// <summary>A twisted rope that tiles vertically without a seam: its strands repeat four times.</summary>
    public static void Rope(SKCanvas canvas, SKRect area)
    {
        const int Strands = 4;
        var (half, step) = (area.Width / 2 - 3, area.Height / Strands);
        // Clear fills the whole current clip whatever the area is, so the rope needs a canvas of
        // its own. The second Clear works within the narrower clip and leaves 3 pixels of ink at
        // either side.
        canvas.Clear(Palette.Ink);
        canvas.Within(area.Grow(-3, 0, -3, 0), 0, () =>
        {
            canvas.Clear(Palette.Sand);
            // Runs one strand past the bottom. In an area 80 high the step is 20, and the pale
            // line for 5 climbs from 91 to 71: its upper end fills the lower right corner, just as
            // the line for 1, from 11 to -9, continues it in the next tile.
            for (var i = 0; i <= Strands + 1; i++)
            {
                var y = area.Top + i * step;
                canvas.Stroke(area.MidX - half, y, area.MidX + half, y - step, Line(Palette.Wood, 2));
                canvas.Stroke(area.MidX - half, y - step * .45f, area.MidX + half, y - step * 1.45f, Line(Palette.Cream.Fade(.7f), 1.4f));
            }
        });
    }

    /// <summary>A board for trays and bars, its grain running across.</summary>
    public static void Plank(SKCanvas canvas, SKRect area, float radius)
    {
        var board = area.Grow(-4, -4, -4, -10);
        canvas.Box(board.Grow(0, -5, 0, 4), radius, Fill(Palette.Ink.Fade(.38f), 2.5f));
        canvas.Box(board.Grow(3), radius + 3, Fill(Palette.Ink));
        canvas.Box(board, radius, Vertical(board.Top, board.Bottom, Palette.LightWood, SKColor.Parse("#A56A42")));
        canvas.Within(board, radius, () =>
        {
            Grain(canvas, board, 5);
            canvas.DrawRect(board.Left, board.Bottom - 5, board.Width, 5, Fill(Gap.Fade(.40f)));
        });
        canvas.Box(board.Grow(-1.5f), radius - 1.5f, Line(GrainShine.Fade(.42f), 2));
    }

    /// <summary>A shallow recess in a board, for rows of cards.</summary>
    public static void Hollow(SKCanvas canvas, SKRect area, float radius)
    {
        canvas.Box(area, radius, Fill(Gap.Fade(.46f)));
        // An inner shadow: the line runs outside the recess and the clip keeps only what reaches
        // in. It lies 3 pixels off at the top and sides but 8 off at the bottom, more than its
        // half width of 4, so the shade seems to fall from above.
        canvas.Within(area, radius, () => canvas.Box(area.Grow(3, 3, 3, 8), radius + 3, Line(Palette.Ink.Fade(.36f), 8, 3)));
        canvas.Box(area.Grow(-.75f), radius, Line(GrainShine.Fade(.20f), 1.5f));
    }

    /// <summary>A sheet of paper lying on a board.</summary>
    public static void Paper(SKCanvas canvas, SKRect area, float radius)
    {
        var sheet = area.Grow(-4, -4, -4, -8);
        canvas.Box(sheet.Grow(0, -4, 0, 4), radius, Fill(Palette.Ink.Fade(.34f), 2));
        Sheet(canvas, sheet, radius);
    }

    /// <summary>Upright boards to overlay on any colour, as if it were painted on them. Tiles without a seam.</summary>
    public static void Wall(SKCanvas canvas, SKRect area)
    {
        const int boards = 3;
        var width = area.Width / boards;
        var random = new Random(7);
        for (var i = 0; i < boards; i++)
        {
            var left = area.Left + (i * width);
            // The strength grows with the index: the first board stays untinted, the second
            // becomes 6 percent paler and the third 12 percent darker.
            canvas.DrawRect(left, area.Top, width, area.Height, Fill((i == 1 ? GrainShine : Gap).Fade(i * .06f)));
            for (var x = left + 12; x < left + width - 8; x += 12 + (random.NextSingle() * 9))
            {
                // A line ends at most at 93 percent of the height plus 6 pixels, so from a height
                // of about 86 on it stays inside and isn't cut at the seam between tiles.
                var from = area.Top + (random.NextSingle() * area.Height * .55f) + 6;
                canvas.DrawLine(x, from, x, from + (area.Height * .38f), Line(Gap.Fade(.10f), 2));
            }

            // The joints lie at 20, 50 and 80 percent of the height, so that they don't form one
            // line across the boards.
            var joint = area.Top + (area.Height * (.2f + (i * .3f)));
            canvas.DrawLine(left, joint, left + width, joint, Line(Gap.Fade(.30f), 2.5f));
            foreach (var nail in new[] { -11, 11 })
            {
                canvas.Dot(left + (width / 2), joint + nail, 2.6f, Fill(Gap.Fade(.36f)));
            }

            // Only left edges get a groove; the right edge of the last board is finished by the
            // first board of the next tile.
            canvas.DrawRect(left, area.Top, 3, area.Height, Fill(Gap.Fade(.34f)));
            canvas.DrawRect(left + 3, area.Top, 2, area.Height, Fill(SKColors.White.Fade(.22f)));
        }
    }

    private static void Sheet(SKCanvas canvas, SKRect sheet, float radius)
    {
        canvas.Box(sheet.Grow(2.5f), radius + 2.5f, Fill(Palette.Ink));
        canvas.Box(sheet, radius, Vertical(sheet.Top, sheet.Bottom, PaperTop, PaperBottom));
        canvas.Within(sheet, radius, () =>
        {
            // The line is centred 3 pixels outside the sheet and 12 wide, so its inner part browns
            // the paper's edge while the clip keeps the brown off the ink rim.
            canvas.Box(sheet.Grow(3), radius, Line(Burnt.Fade(.62f), 12, 7));
            canvas.Box(sheet.Grow(.5f), radius, Line(SKColor.Parse("#A8683C").Fade(.40f), 3, 1.2f));
        });
    }

    /// <summary>Four boards, each with the grain along its length, so that a stretched frame keeps its look.</summary>
    private static void FrameBoards(SKCanvas canvas, SKRect frame)
    {
        // Each board is a triangle from one side to the middle, which makes neighbours meet in a
        // slanting joint at the corners. Window later covers the inner part with paper.
        var middle = new SKPoint(frame.MidX, frame.MidY);
        Board(Polygon(frame.Left, frame.Top, frame.Right, frame.Top, middle.X, middle.Y), "#D49C60", "#BC7F4C", false, 1);
        Board(Polygon(frame.Left, frame.Bottom, frame.Right, frame.Bottom, middle.X, middle.Y), "#AA6C43", "#8E5438", false, 2);
        Board(Polygon(frame.Left, frame.Top, frame.Left, frame.Bottom, middle.X, middle.Y), "#C68A55", "#A86D44", true, 3);
        Board(Polygon(frame.Right, frame.Top, frame.Right, frame.Bottom, middle.X, middle.Y), "#B97C4A", "#9A5F3D", true, 4);

        void Board(SKPath outline, string light, string dark, bool upright, int seed)
        {
            // Board takes over the path it's given and disposes of it.
            using (outline)
            {
                canvas.Save();
                canvas.ClipPath(outline, antialias: true);
                // The seed also marks the bottom board: 2 puts the gradient along the lower side.
                // Whoever renumbers the seeds must change this test too.
                var (top, bottom) = seed == 2 ? (frame.Bottom - FrameWidth, frame.Bottom) : (frame.Top, frame.Top + FrameWidth);
                var paint = upright ? Fill(Palette.Mix(SKColor.Parse(light), SKColor.Parse(dark), .45f))
                    : Vertical(top, bottom, SKColor.Parse(light), SKColor.Parse(dark));
                canvas.Box(frame, 0, paint);
                if (upright)
                {
                    // Turned by -90 degrees around the lower left corner, the grain's x runs up
                    // the frame and its y to the right. That's why width and height change places:
                    // a frame of 600 by 400 needs grain for 400 by 600.
                    canvas.At(frame.Left, frame.Bottom, () => Grain(canvas, new SKRect(0, 0, frame.Height, frame.Width), seed), -90);
                }
                else
                {
                    Grain(canvas, frame, seed);
                }

                canvas.Restore();
            }
        }
    }

    /// <summary>Long wavering lines, some of them pale.</summary>
    private static void Grain(SKCanvas canvas, SKRect area, int seed)
    {
        // Lines start 4 pixels left of the area and end up to two steps beyond its right edge, so
        // callers must set a clip first.
        const float Step = 56;
        var random = new Random(seed);
        for (var y = area.Top + 4; y < area.Bottom; y += 5 + random.NextSingle() * 7)
        {
            using var line = new SKPathBuilder();
            line.MoveTo(area.Left - 4, y);
            var last = y;
            for (var x = area.Left; x < area.Right + Step; x += Step)
            {
                // The next height varies by up to 1.75 around y and not around the last height, so
                // a line wavers without drifting into its neighbours, which are at least 5 away.
                var next = y + (random.NextSingle() - .5f) * 3.5f;
                line.CubicTo(x + Step * .25f, last, x + Step * .65f, next, x + Step, next);
                last = next;
            }

            var color = random.Next(3) == 0 ? GrainShine.Fade(.24f) : Gap.Fade(.24f);
            canvas.Shape(line, Line(color, 1 + random.NextSingle() * 1.3f));
        }
    }

    private static void BrassCorner(SKCanvas canvas, float x, float y, int right, int down) => canvas.At(x, y, () =>
    {
        using var plate = SKPath.ParseSvgPathData("M-5 44 L-5 12 Q-5 -5 12 -5 L44 -5 Q49 7 35 12 Q17 15 12 35 Q7 49 -5 44 Z");
        canvas.Shape(plate, Line(Palette.Ink, 6));
        // A corner at the bottom is flipped, so the gradient's ends are swapped to keep its light
        // side on top in the finished picture. The nail's highlight below uses the sign of down
        // for the same reason.
        var (top, bottom) = down > 0 ? (-5, 44) : (44, -5);
        canvas.Shape(plate, Vertical(top, bottom, SKColor.Parse("#FFE88A"), Palette.Brass, SKColor.Parse("#C67A32")));
        canvas.Save();
        // Within this clip only the inner half of the 3.4 pixel highlight remains, so it doesn't
        // spill onto the ink.
        canvas.ClipPath(plate, antialias: true);
        canvas.Shape(plate, Line(SKColor.Parse("#FFF6C8").Fade(.75f), 3.4f));
        canvas.Restore();
        canvas.Dot(10, 10, 5.8f, Fill(Palette.Wood));
        canvas.Dot(9.6f, 10 - 1.2f * down, 4.2f, Fill(SKColor.Parse("#FFE58A")));
    }, 0, right, down);
}
