/*
 * Paints round and star-shaped signs: discs, plates, medals, and crests that gain parts with their
 * grade. Crest works on a grid 100 units wide, in which Shield, Laurel and Wing have fixed
 * coordinates, and scales it to the area once; the others calculate from the middle and radius of
 * their area. Medal and Shield both place their stars through GoldStar. Shapes are painted from
 * back to front, with ink below colour, so the order of calls matters.
 */
using SkiaSharp;
using static Quillmoor.ContentBuilder.Drawing;

namespace Quillmoor.ContentBuilder;

/// <summary>Signs for kinds, classes and ranks, each with its own colour and shape.</summary>
public static class Emblems
{
    /// <summary>A coloured disc with a white sign.</summary>
    public static void Disc(SKCanvas canvas, SKRect area, ColorSet colors, string line, bool filled)
    {
        var (x, y, radius) = (area.MidX, area.MidY, area.Width / 2 - 4);
        canvas.Dot(x, y, radius + 3, Fill(Palette.Ink));
        canvas.Dot(x, y, radius, Fill(colors.Edge));
        canvas.Dot(x, y - radius * .05f, radius * .95f, Vertical(y - radius, y + radius, colors.Upper, colors.Lower));
        canvas.Oval(x, y - radius * .52f, radius * .66f, radius * .34f, Fill(colors.Shine.Fade(.55f)));
        canvas.Dot(x, y, radius - 1.6f, Line(colors.Shine.Fade(.75f), 1.8f));
        // Half the diagonal of this square is 1.10 times the radius, so a sign should keep out of
        // the corners of its box.
        var side = radius * 1.56f;
        Ornaments.Mark(canvas, SKRect.Create(x - side / 2, y - side / 2, side, side), line, filled);
    }

    /// <summary>A player's emblem: a thing on a round plate.</summary>
    public static void Plate(SKCanvas canvas, SKRect area, ColorSet colors)
    {
        var (x, y, radius) = (area.MidX, area.MidY, area.Width / 2 - 6);
        canvas.Dot(x, y, radius + 3, Fill(Palette.Ink));
        canvas.Dot(x, y, radius, Vertical(y - radius, y + radius, colors.Shine, colors.Upper, colors.Lower, colors.Edge));
        canvas.Dot(x, y, radius - 7, Fill(colors.Edge));
        // This square encloses the inner disc exactly, as its side is twice radius - 9. Clipping
        // it with half its width as the corner radius therefore gives a circle, which holds the
        // rays inside the ring.
        var inner = SKRect.Create(x - radius + 9, y - radius + 9, radius * 2 - 18, radius * 2 - 18);
        canvas.Dot(x, y, radius - 9, Vertical(inner.Top, inner.Bottom, colors.Shine, colors.Upper));
        canvas.Within(inner, inner.Width / 2, () => Lights.Rays(canvas, inner, SKColors.White.Fade(.20f)));
    }

    /// <summary>The mark of a class: a gem-cut medal with one star for each step.</summary>
    public static void Medal(SKCanvas canvas, SKRect area, ColorSet colors, int stars)
    {
        var (x, y, radius) = (area.MidX, area.MidY, area.Width / 2 - 5);
        // The inner radius is 90 percent of the outer, so the six tips are blunt and the outline
        // looks like a cut stone rather than a star.
        using var rim = Star(x, y, 6, radius, radius * .90f);
        using var face = Star(x, y, 6, radius * .76f, radius * .68f);
        canvas.Shape(rim, Line(Palette.Ink, 6.4f));
        canvas.Shape(rim, Vertical(y - radius, y + radius, colors.Shine, colors.Upper, colors.Lower, colors.Edge));
        canvas.Shape(face, Line(colors.Edge, 2.4f));
        canvas.Shape(face, Vertical(y - radius, y + radius, colors.Edge, colors.Lower));
        (float X, float Y)[][] rows =
        [
            [(0, 0)],
            [(-.27f, 0), (.27f, 0)],
            [(0, -.24f), (-.28f, .20f), (.28f, .20f)],
            [(0, -.34f), (-.34f, 0), (.34f, 0), (0, .34f)],
            [(0, 0), (-.36f, -.22f), (.36f, -.22f), (-.25f, .36f), (.25f, .36f)],
        ];
        // More stars get smaller ones, so that the group stays on the face.
        var size = radius * (stars == 1 ? .52f : stars == 2 ? .36f : .30f);
        // The rows hold offsets from the middle as shares of the radius, with negative y above it.
        // Stars must be from 1 to 5, as any other number falls outside the array and throws. With
        // a radius of 50, two stars stand 13.5 to either side.
        foreach (var (starX, starY) in rows[stars - 1])
        {
            GoldStar(canvas, x + starX * radius, y + starY * radius, size);
        }
    }

    /// <summary>The crest of an arena rank. Higher grades add laurels, wings and a crown.</summary>
    /// <param name="sign">A drawn line instead of stars, or empty.</param>
    public static void Crest(SKCanvas canvas, SKRect area, ColorSet colors, int grade, int stars, string sign)
    {
        // The width alone sets the scale for both directions, so the crest keeps its proportions
        // in any area.
        var scale = area.Width / 100;
        canvas.At(area.Left, area.Top, () =>
        {
            // Grades add up: 2 brings laurels, 3 also wings, 4 also the crown. Wings come first
            // because laurels and shield must cover their roots, and the crown comes last to sit
            // on the shield's upper point.
            if (grade >= 3)
            {
                Wing(canvas, colors, 1);
                Wing(canvas, colors, -1);
            }

            if (grade >= 2)
            {
                Laurel(canvas, 1);
                Laurel(canvas, -1);
            }

            Shield(canvas, colors, stars, sign);
            if (grade >= 4)
            {
                Crown(canvas, 50, 26, .95f);
            }
        }, 0, scale, scale);
    }

    public static void GoldStar(SKCanvas canvas, float x, float y, float size)
    {
        using var star = Star(x, y, 5, size, size * .52f);
        // Small stars keep a readable outline: below a size of 6 the line stays 3 wide instead of
        // shrinking with the star.
        canvas.Shape(star, Line(Palette.Ink, Math.Max(3, size * .5f)));
        canvas.Shape(star, Line(Palette.LightBrass, size * .16f));
        canvas.Shape(star, Vertical(y - size, y + size, SKColor.Parse("#FFF3B4"), Palette.LightBrass, Palette.Brass));
    }

    /// <param name="y">Height of the crown's lower edge.</param>
    public static void Crown(SKCanvas canvas, float x, float y, float size) => canvas.At(x, y, () =>
    {
        // The drawing has y = 0 at its lower edge and rises into negative values, so the caller's
        // point is where the crown rests.
        using var crown = SKPath.ParseSvgPathData("M-17 0 L-20 -15 L-10 -8 L0 -20 L10 -8 L20 -15 L17 0 Q0 5 -17 0 Z");
        canvas.Shape(crown, Line(Palette.Ink, 6));
        canvas.Shape(crown, Vertical(-20, 3, SKColor.Parse("#FFE88A"), Palette.Brass));
        canvas.Dot(0, -5, 2.8f, Fill(Palette.Coral));
        foreach (var (tipX, tipY) in new[] { (-20f, -16f), (0f, -21f), (20f, -16f) })
        {
            canvas.Dot(tipX, tipY, 4.4f, Fill(Palette.Ink));
            canvas.Dot(tipX, tipY, 2.8f, Fill(SKColor.Parse("#FFF3BE")));
        }
    }, 0, size, size);

    private static void Shield(SKCanvas canvas, ColorSet colors, int stars, string sign)
    {
        using var rim = SKPath.ParseSvgPathData("M50 15 Q64 21 77 21 L77 50 Q75 76 50 89 Q25 76 23 50 L23 21 Q36 21 50 15 Z");
        using var face = SKPath.ParseSvgPathData("M50 24 Q60 28 69 29 L69 50 Q67 70 50 80 Q33 70 31 50 L31 29 Q40 28 50 24 Z");
        canvas.Shape(rim, Line(Palette.Ink, 6.4f));
        canvas.Shape(rim, Vertical(15, 89, colors.Shine, colors.Upper, colors.Lower));
        canvas.Shape(face, Line(colors.Edge, 2.6f));
        canvas.Shape(face, Vertical(24, 80, colors.Lower, colors.Edge));
        canvas.Save();
        // Limits the pale box to the face. The box ends at 50, the middle of the grid, so only the
        // left half is lightened and the shield seems to have a ridge.
        canvas.ClipPath(face, antialias: true);
        canvas.Box(new SKRect(20, 20, 50, 90), 0, Fill(colors.Shine.Fade(.22f)));
        canvas.Restore();
        // A sign takes the place of the stars, whose number is then ignored. Without one, 1 and 2
        // have layouts of their own and any other number, even 0, shows three stars.
        if (sign.Length > 0)
        {
            Ornaments.Mark(canvas, SKRect.Create(27, 27, 46, 46), sign, filled: false);
            return;
        }

        (float X, float Y, float Size)[] places = stars switch
        {
            1 => [(50, 50, 15)],
            2 => [(50, 42, 12), (50, 64, 9)],
            _ => [(50, 41, 11), (41, 60, 8), (59, 60, 8)],
        };
        foreach (var (x, y, size) in places)
        {
            GoldStar(canvas, x, y, size);
        }
    }

    private static void Laurel(SKCanvas canvas, int side)
    {
        for (var i = 0; i < 5; i++)
        {
            // The angle is measured from straight down, so the leaves climb from the bottom of the
            // shield up its side: for side 1 the first lies at about (63, 88) and the last at (84,
            // 38).
            var (sin, cos) = MathF.SinCos(.35f + i * .42f);
            canvas.At(50 + side * sin * 38, 54 + cos * 36, () =>
            {
                canvas.Oval(0, 0, 5.4f, 9.6f, Fill(Palette.Ink));
                canvas.Oval(0, 0, 3, 7.2f, Fill(Palette.Leaf));
                // Each step turns a leaf back by 24 degrees, which is .42 radians, the same as the
                // step along the curve, so the leaves keep following it. The sign of side mirrors
                // both place and turn.
                canvas.Oval(-.8f, -1, 1.3f, 5, Fill(Palette.LightLeaf));
            }, side * (78 - i * 24));
        }
    }

    private static void Wing(SKCanvas canvas, ColorSet colors, int side)
    {
        string[] feathers =
            ["M60 60 Q84 58 90 44 Q78 50 62 46 Z", "M60 50 Q88 46 96 28 Q80 36 62 36 Z", "M60 40 Q88 32 94 12 Q78 22 62 24 Z"];
        // For the left wing the origin moves to 100 and x is flipped, so 60 becomes 40 and 96
        // becomes 4: a mirror image around the middle of the grid.
        canvas.At(side > 0 ? 0 : 100, 0, () =>
        {
            foreach (var data in feathers)
            {
                using var feather = SKPath.ParseSvgPathData(data);
                canvas.Shape(feather, Line(Palette.Ink, 6));
                canvas.Shape(feather, Vertical(10, 60, SKColors.White, Palette.Mix(colors.Shine, colors.Upper, .5f)));
            }
        }, 0, side, 1);
    }
}
