/*
 * Turns the lines of a recipe into a bitmap. Paint works out which part of the picture is shown
 * and sets the canvas up so that the painters can work in reference pixels. It then passes each
 * line after the first to PaintLine, which picks a painter by the line's part; the painter reads
 * its own values from the line. Lines are painted in the given order, so a later one covers an
 * earlier one. The painters share _area and _box and keep no other state.
 */
using SkiaSharp;
using static Quillmoor.ContentBuilder.Drawing;

namespace Quillmoor.ContentBuilder;

/// <summary>
/// Wide views behind the menus. A recipe lists their contents from far to near. Positions are pixels of the reference screen; the picture
/// extends beyond it on all sides to fill wide and tall windows.
/// </summary>
public sealed class Landscape
{
    private static readonly SKSize Screen = new(765, 1360);

    /// <summary>Where a page's text begins, which hides everything below.</summary>
    private const float PageText = 1040;

    /// <summary>The width of a page that banners show.</summary>
    private const float PageMiddle = 1000;

    /// <summary>
    /// The full picture in reference pixels, even when Paint shows just a part of it. Left and top
    /// are negative when it is larger than the screen.
    /// </summary>
    private readonly SKRect _area;
    private readonly PaintBox _box;

    private Landscape(SKRect area, PaintBox box) => (_area, _box) = (area, box);

    /// <param name="lines">The first one sets the size.</param>
    /// <param name="width">A banner's width in pixels, or 0 for the picture itself.</param>
    public static SKBitmap Paint(IReadOnlyList<RecipeLine> lines, int width, PaintBox box)
    {
        var area = Middle(lines[0].Numbers("size"));
        // A page of 2000 by 1600 has an area from -617.5 to 1382.5 across and from -120 to 1480
        // down. With width 0 it is cut off at 1040 and becomes 1160 high. A banner 500 wide shows
        // the middle 1000 at scale .5 and becomes 800 high.
        var shown = (lines[0].Part, width) switch
        {
            ("page", 0) => new SKRect(area.Left, area.Top, area.Right, PageText),
            ("page", _) => Middle([PageMiddle, area.Height]),
            _ => area,
        };
        var scale = width > 0 ? width / shown.Width : 1;
        var picture = new SKBitmap((int)MathF.Round(shown.Width * scale), (int)MathF.Round(shown.Height * scale));
        using var canvas = new SKCanvas(picture);
        var landscape = new Landscape(area, box);
        canvas.Scale(scale);
        // Skia applies the later call to a point first, so this offset is in reference pixels;
        // before Scale it would have to be in bitmap pixels.
        canvas.Translate(-shown.Left, -shown.Top);
        foreach (var line in lines.Skip(1))
        {
            landscape.PaintLine(canvas, line);
            // Has to follow the painting, because that is when the line's values are read.
            line.CheckAllRead();
        }

        return picture;
    }

    private static SKRect Middle(float[] size) =>
        SKRect.Create((Screen.Width - size[0]) / 2, (Screen.Height - size[1]) / 2, size[0], size[1]);

    private void PaintLine(SKCanvas canvas, RecipeLine line)
    {
        var (x, y) = (line.Number("x"), line.Number("y"));
        switch (line.Part)
        {
            case "sky": canvas.Box(_area, 0, Vertical(_area.Top, line.Number("horizon", _area.Bottom), Colors(line))); break;
            case "sun": Sun(canvas, x, y, line.Number("size"), Colors(line)[0]); break;
            case "lamplight": Lamplight(canvas, line); break;
            case "beams": Beams(canvas, x, y, Colors(line)[0], line.Number("alpha", .12f)); break;
            case "stars": Stars(canvas, (int)line.Number("count"), line.Number("to")); break;
            case "cloud": Cloud(canvas, x, y, line.Number("size"), Colors(line)); break;
            case "hill": Hill(canvas, line); break;
            case "thing":
            case "figure": Stand(canvas, line); break;
            case "castle": Castle.Paint(canvas, x, y, line.Number("size", 1), line.Number("haze")); break;
            case "pines": Trees(canvas, line, Woods.Pine); break;
            case "trees": Trees(canvas, line, Woods.Tree); break;
            case "heather": Meadow.Heather(canvas, Band(line), (int)line.Number("count"), (int)line.Number("seed")); break;
            case "tufts": Meadow.Tufts(canvas, Band(line), (int)line.Number("count"), (int)line.Number("seed")); break;
            case "path": Path(canvas, line); break;
            case "wall": Buildings.StoneWall(canvas, Band(line), Colors(line)); break;
            case "floor": Buildings.WoodenFloor(canvas, Band(line), Colors(line)); break;
            // The seed falls back to x, so shelves standing apart differ without a seed in the
            // recipe.
            case "shelf": Buildings.Shelf(canvas, Box(line), (int)line.Number("rows", 4), (int)line.Number("seed", x),
                line.Has("empty")); break;
            case "drawers": Buildings.Drawers(canvas, Box(line), (int)line.Number("rows"), (int)line.Number("columns"),
                (int)line.Number("open", -1)); break;
            case "window": Buildings.Window(canvas, Box(line), Colors(line)); break;
            case "rug": Buildings.Rug(canvas, x, y, line.Number("size"), _box.Colors[line.Word("colour")]); break;
            case "book": ChildsBook.Open(canvas, Box(line)); break;
            case "crayon": Crayon(canvas, line); break;
            case "plaza": Buildings.Plaza(canvas, x, y, line.Number("size")); break;
            case "awning": Buildings.Awning(canvas, Box(line), _box.Colors[line.Word("colour")]); break;
            case "veil": canvas.Box(_area, 0, Vertical(line.Number("from"), line.Number("to"), Colors(line))); break;
            case "corners": Corners(canvas, Colors(line)[0], line.Number("alpha", .4f)); break;
            default: throw new FormatException($"A landscape has no \"{line.Part}\".");
        }
    }

    /// <summary>Draws a thing or a figure with its shadow. "at" may list several places; size is the size of a model's unit.</summary>
    private void Stand(SKCanvas canvas, RecipeLine line)
    {
        const float Reach = 4.4f;
        var (scale, shadow) = (line.Number("size", 60), line.Number("shadow", .5f));
        // Paint only scales and moves the canvas, so this is the number of bitmap pixels per
        // reference pixel. The picture is made at its final resolution: size 60 at scale .5 gives
        // 60 * 4.4 * .5 = 132 pixels, which fill a square of 264 reference pixels.
        var sharpness = canvas.TotalMatrix.ScaleX;
        var (side, outline) = ((int)(scale * Reach * sharpness), line.Number("outline", 2.2f) * sharpness);
        using var picture = line.Part == "thing"
            ? _box.Things.Standing(line.Word("kind"), side, scale * sharpness, View.Portrait, outline, line.Word)
            : _box.Cast.Paint((int)line.Number("unit"), line.Word("pose", "rest"), side, scale * sharpness, line.Number("turn", 20),
                outline);
        using var image = SKImage.FromBitmap(picture);
        foreach (var at in line.Points("at"))
        {
            var radius = scale * shadow;
            canvas.Oval(at.X + radius * .2f, at.Y, radius * 1.2f, radius * .34f, Fill(Palette.Ink.Fade(.30f), radius * .10f + .5f));
            // The given point is where the feet stand, not the middle of the picture; FootHeight
            // is the fraction of the square above it.
            var place = SKRect.Create(at.X - scale * Reach / 2, at.Y - scale * Reach * ThingBook.FootHeight, scale * Reach, scale * Reach);
            canvas.Picture(image, place);
        }
    }

    /// <summary>A stroke through the points, or with "in" a shape that is coloured in.</summary>
    private static void Crayon(SKCanvas canvas, RecipeLine line)
    {
        var (points, width, color) = (line.Points("points"), line.Number("width", 9), Colors(line)[0]);
        if (line.Has("in"))
        {
            ChildsBook.ColorIn(canvas, points, width, color);
        }
        else
        {
            ChildsBook.Crayon(canvas, points, width, color);
        }
    }

    private static SKColor[] Colors(RecipeLine line) => line.Words("colours").Select(SKColor.Parse).ToArray();

    /// <summary>
    /// Here "size" is a width and a height, with x and y as the top left corner; for a sun or a
    /// cloud it is one number.
    /// </summary>
    private static SKRect Box(RecipeLine line)
    {
        var size = line.Numbers("size");
        return SKRect.Create(line.Number("x"), line.Number("y"), size[0], size[1]);
    }

    private SKRect Band(RecipeLine line) => new(_area.Left, line.Number("from"), _area.Right, line.Number("to"));

    private static void Sun(SKCanvas canvas, float x, float y, float size, SKColor color)
    {
        canvas.Dot(x, y, size * 3.2f, Radial(x, y, size * 3.2f, color.Fade(.85f), color.Fade(.34f), color.Fade(.1f), color.Fade(0)));
        canvas.Dot(x, y, size, Fill(Palette.Mix(color, SKColors.White, .6f)));
    }

    /// <summary>The light that lamps throw on the ground around them.</summary>
    private static void Lamplight(SKCanvas canvas, RecipeLine line)
    {
        const float Flat = .4f;
        var (size, color) = (line.Number("size"), Colors(line)[0]);
        foreach (var at in line.Points("at"))
        {
            // Disc and gradient are flattened together around the lamp's point: size 100 lights an
            // ellipse with radii of 100 and 40.
            canvas.At(at.X, at.Y, () => canvas.Dot(0, 0, size, Radial(0, 0, size, color.Fade(.62f), color.Fade(.26f), color.Fade(0))), scaleY: Flat);
        }
    }

    private void Beams(SKCanvas canvas, float x, float y, SKColor color, float alpha)
    {
        const int Count = 16;
        // The beams end in a straight edge about this far out, but their gradient fades out at .8
        // of it, which hides the edge.
        var reach = _area.Height;
        for (var i = 0; i < Count; i++)
        {
            var from = MathF.SinCos(i * MathF.Tau / Count);
            // One step is 22.5 degrees. Beams fill .42, .52 or .62 of it in turn, and the rest is
            // the gap to the next.
            var to = MathF.SinCos((i + .42f + .1f * (i % 3)) * MathF.Tau / Count);
            using var beam = Polygon(x, y, x + from.Cos * reach, y + from.Sin * reach, x + to.Cos * reach, y + to.Sin * reach);
            canvas.Shape(beam, Radial(x, y, reach * .8f, color.Fade(alpha), color.Fade(0)));
        }
    }

    private void Stars(SKCanvas canvas, int count, float to)
    {
        // The fixed seed repeats the same sky. Each star takes five numbers, so a higher count
        // adds stars without moving the earlier ones.
        var random = new Random(7);
        for (var i = 0; i < count; i++)
        {
            var (x, y) = (_area.Left + random.NextSingle() * _area.Width, _area.Top + random.NextSingle() * (to - _area.Top));
            var radius = .8f + random.NextSingle() * random.NextSingle() * 3;
            using var star = Star(x, y, 4, radius * 2.4f, radius * .6f);
            canvas.Shape(star, Fill(SKColor.Parse("#FFF6D8").Fade(.35f + random.NextSingle() * .6f)));
        }
    }

    /// <summary>Round puffs on a flat base: first the shaded underside, then the lit top.</summary>
    private static void Cloud(SKCanvas canvas, float x, float y, float size, SKColor[] tones)
    {
        (float X, float Y, float Radius)[] puffs =
            [(-1.05f, .05f, .36f), (-.5f, -.22f, .55f), (.2f, -.36f, .66f), (.85f, -.08f, .48f), (1.3f, .1f, .3f), (0, .05f, .5f)];
        canvas.Save();
        // Every puff reaches lower than .26 of the size, so this single cut gives them a common
        // base. The other three sides of the clip lie outside the cloud.
        canvas.ClipRect(new SKRect(x - size * 2, y - size * 2, x + size * 2, y + size * .26f), antialias: true);
        foreach (var puff in puffs)
        {
            canvas.Dot(x + puff.X * size, y + puff.Y * size, puff.Radius * size, Fill(tones[1]));
        }

        // Needs its own loop: in a shared one, the shade of a puff would cover the lit top of the
        // one before.
        foreach (var puff in puffs)
        {
            canvas.Dot(x + (puff.X - .05f) * size, y + (puff.Y - .10f) * size, puff.Radius * size * .92f, Fill(tones[0]));
        }

        canvas.Restore();
    }

    private void Hill(SKCanvas canvas, RecipeLine line)
    {
        using var outline = new SKPathBuilder();
        outline.MoveTo(_area.Left - 8, _area.Bottom);
        // Samples start 8 pixels left of the area, and the last one lies beyond its right edge at
        // any width, so the hill leaves no gap at the sides.
        for (var x = _area.Left - 8; x <= _area.Right + 8; x += 8)
        {
            outline.LineTo(x, HillTop(line, x));
        }

        outline.LineTo(_area.Right + 8, _area.Bottom);
        outline.Close();
        using var hill = outline.Detach();
        var tones = Colors(line);
        var top = line.Number("y") - line.Number("height");
        canvas.Shape(hill, Vertical(top, top + line.Number("depth", 190), tones[0], tones[1]));
        canvas.Save();
        // The clip keeps the inner half of the 8 pixel line, a rim of 4 pixels that doesn't spill
        // into the sky.
        canvas.ClipPath(hill, antialias: true);
        canvas.Shape(hill, Line(tones[2], 8));
        canvas.Restore();
    }

    /// <summary>
    /// The second wave is 2.3 times as fast, not a whole number, so the hill doesn't repeat after
    /// one length. The sum stays within 1.3 times the height above and below y.
    /// </summary>
    private static float HillTop(RecipeLine line, float x)
    {
        var angle = x * MathF.Tau / line.Number("length", 700) + line.Number("shift");
        return line.Number("y") + (MathF.Sin(angle) + MathF.Sin(angle * 2.3f + 1) * .3f) * line.Number("height");
    }

    /// <summary>Trees in a row, each a little different: "row=x,y,size,x,y,size …".</summary>
    private static void Trees(SKCanvas canvas, RecipeLine line, Action<SKCanvas, float, float, float, SKColor[]> paint)
    {
        var row = line.Numbers("row");
        // One or two numbers left over at the end are ignored.
        for (var i = 0; i + 2 < row.Length; i += 3)
        {
            paint(canvas, row[i], row[i + 1], row[i + 2], Colors(line));
        }
    }

    /// <summary>A winding path that widens towards the viewer: "points=x,y,width,x,y,width …" from far to near.</summary>
    private static void Path(SKCanvas canvas, RecipeLine line)
    {
        var points = line.Numbers("points");
        var tones = Colors(line);
        // Painted from wide to narrow, so each layer leaves an edge of the one below. For a width
        // of 120 the half widths are 65, 60 and 54.
        foreach (var (grow, color) in new[] { (5f, tones[2]), (0f, tones[1]), (-6f, tones[0]) })
        {
            using var way = new SKPathBuilder();
            // One side runs from far to near and the other back again; otherwise the polygon would
            // cross itself.
            way.AddPoly([.. Side(points, -1, grow), .. Side(points, 1, grow).Reverse()]);
            canvas.Shape(way, Fill(color));
        }
    }

    /// <summary>
    /// Yields one edge of the path, 12 steps between neighbouring places: three places give 25
    /// points, and an empty list gives none.
    /// </summary>
    private static IEnumerable<SKPoint> Side(float[] points, int side, float grow)
    {
        const int Steps = 12;
        var count = points.Length / 3;
        SKPoint At(int i)
        {
            // The final step also asks for the place after the last, which the clamp turns into
            // the last one.
            i = Math.Clamp(i, 0, count - 1);
            return new SKPoint(points[i * 3] + side * Math.Max(.5f, points[i * 3 + 2] / 2 + grow * points[i * 3 + 2] / 120),
                points[i * 3 + 1]);
        }

        for (var step = 0; step <= (count - 1) * Steps; step++)
        {
            var (i, part) = (step / Steps, step % Steps / (float)Steps);
            // Sideways movement eases in and out while y moves evenly, which rounds the bends: at
            // part .25, soft is .0625 * 2.5 = .156.
            var soft = part * part * (3 - 2 * part);
            var (from, to) = (At(i), At(i + 1));
            yield return new SKPoint(from.X + (to.X - from.X) * soft, from.Y + (to.Y - from.Y) * part);
        }
    }

    private void Corners(SKCanvas canvas, SKColor color, float alpha)
    {
        // A square as high as the area is stretched sideways to cover it, and the round gradient
        // becomes an ellipse with it. The gradient ends at 1.24 half heights. The middle of an
        // edge lies at 1 and a corner at 1.41, so only the corners get the full alpha.
        var (halfWidth, halfHeight) = (_area.Width / 2, _area.Height / 2);
        canvas.At(_area.MidX, _area.MidY, () => canvas.Box(new SKRect(-halfHeight, -halfHeight, halfHeight, halfHeight), 0,
            Radial(0, 0, halfHeight * 1.24f, color.Fade(0), color.Fade(0), color.Fade(alpha))), 0, halfWidth / halfHeight, 1);
    }
}
