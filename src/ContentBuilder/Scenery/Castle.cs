/*
 * Paints a small castle from simple shapes in its own coordinates, where y is 0 at the base and
 * negative above it. Paint moves and scales the canvas, then places towers, the front wall and the
 * gate from back to front. Block and Tower each draw their ink, then their surface, and let Stones
 * scatter marks over it. The colours are mixed with the same air colour by the same haze, so the
 * whole castle fades evenly.
 */
using SkiaSharp;
using static Quillmoor.ContentBuilder.Drawing;

namespace Quillmoor.ContentBuilder;

/// <summary>The castle of Quillmoor on its hill. The point is the middle of its base; haze fades it into the distance.</summary>
public static class Castle
{
    private static readonly SKColor Wall = SKColor.Parse("#EDDFD6");
    private static readonly SKColor WallShade = SKColor.Parse("#B9A6BC");

    public static void Paint(SKCanvas canvas, float x, float y, float size, float haze) => canvas.At(x, y, () =>
    {
        var air = SKColor.Parse("#CFE9E0");
        // The order gives the depth: the first three towers stand behind the wall, which hides
        // their feet, and the next three stand before it on the base line.
        Tower(canvas, -6, -70, 34, 150, air, haze);
        Tower(canvas, 62, -30, 26, 108, air, haze);
        Tower(canvas, -78, -26, 28, 96, air, haze);
        Block(canvas, new SKRect(-104, -62, 104, 0), air, haze);
        Tower(canvas, -106, 0, 30, 92, air, haze);
        Tower(canvas, 106, 0, 30, 98, air, haze);
        Tower(canvas, 30, 0, 24, 84, air, haze);
        Gate(canvas, air, haze);
    }, 0, size, size);

    private static void Block(SKCanvas canvas, SKRect wall, SKColor air, float haze)
    {
        canvas.Box(wall.Grow(3, 3, 3, 0), 2, Fill(Palette.Mix(Palette.Ink, air, haze)));
        canvas.Box(wall, 0, Vertical(wall.Top, wall.Bottom, Palette.Mix(Wall, air, haze), Palette.Mix(WallShade, air, haze)));
        // A battlement every 16, each an ink box with a lighter one inside. The lighter box
        // reaches 2 into the wall and so covers the ink at its foot. The wall of 208 gets 13 of
        // them.
        for (var x = wall.Left; x < wall.Right - 6; x += 16)
        {
            canvas.Box(new SKRect(x - 2, wall.Top - 9, x + 11, wall.Top + 1), 1, Fill(Palette.Mix(Palette.Ink, air, haze)));
            canvas.Box(new SKRect(x + 1, wall.Top - 6, x + 8, wall.Top + 2), 0, Fill(Palette.Mix(Wall, air, haze)));
        }

        Stones(canvas, wall, air, haze);
    }

    private static void Tower(SKCanvas canvas, float x, float foot, float width, float height, SKColor air, float haze)
    {
        var ink = Palette.Mix(Palette.Ink, air, haze);
        var wall = new SKRect(x - width / 2, foot - height, x + width / 2, foot);
        canvas.Box(wall.Grow(3), 3, Fill(ink));
        // The wall keeps its light colour up to .45 of its width and is fully shaded from .9 on,
        // so the light comes from the left, as on the roof.
        using (var shader = SKShader.CreateLinearGradient(new SKPoint(wall.Left, 0), new SKPoint(wall.Right, 0),
            [Palette.Mix(Wall, air, haze), Palette.Mix(Wall, air, haze), Palette.Mix(WallShade, air, haze)], [0, .45f, .9f],
                SKShaderTileMode.Clamp))
        {
            canvas.Box(wall, 1, new SKPaint { IsAntialias = true, Shader = shader });
        }

        Stones(canvas, wall, air, haze);
        canvas.Box(new SKRect(x - 4, wall.Top + 16, x + 4, wall.Top + 30), 4, Fill(Palette.Mix(Palette.Plum, air, haze)));

        // The roof reaches .72 of the width to each side while the wall reaches .5. A tower 30
        // wide gets a roof 43.5 high that overhangs by 6.6.
        var roofHeight = width * 1.45f;
        using var outline = new SKPathBuilder();
        outline.MoveTo(x - width * .72f, wall.Top + 4);
        outline.QuadTo(x - width * .22f, wall.Top - roofHeight * .35f, x, wall.Top - roofHeight);
        outline.QuadTo(x + width * .22f, wall.Top - roofHeight * .35f, x + width * .72f, wall.Top + 4);
        outline.QuadTo(x, wall.Top + 10, x - width * .72f, wall.Top + 4);
        using var roof = outline.Detach();
        // Pole and flag come before the roof, whose ink then covers the pole's foot.
        canvas.Stroke(x, wall.Top - roofHeight, x, wall.Top - roofHeight - 17, Line(ink, 3.4f));
        using var flag = Polygon(x + 1, wall.Top - roofHeight - 17, x + 17, wall.Top - roofHeight - 13, x + 1, wall.Top - roofHeight - 7);
        canvas.Shape(flag, Line(ink, 4));
        canvas.Shape(flag, Fill(Palette.Mix(Palette.LightBrass, air, haze)));
        canvas.Shape(roof, Line(ink, 6));
        canvas.Shape(roof, Fill(Palette.Mix(Palette.Teal, air, haze)));
        canvas.Save();
        // The two wedges are wider than the roof and would spill over its curved edges without the
        // clip. Between them a strip keeps the plain roof colour. Restore ends the clip, so that
        // later shapes are drawn whole.
        canvas.ClipPath(roof, antialias: true);
        using var lit = Polygon(x - width, wall.Top + 10, x, wall.Top - roofHeight, x - width * .12f, wall.Top + 10);
        canvas.Shape(lit, Fill(Palette.Mix(Palette.LightTeal, air, haze)));
        using var dark = Polygon(x + width, wall.Top + 10, x, wall.Top - roofHeight, x + width * .34f, wall.Top + 10);
        canvas.Shape(dark, Fill(Palette.Mix(Palette.DeepTeal, air, haze)));
        canvas.Restore();
    }

    private static void Gate(SKCanvas canvas, SKColor air, float haze)
    {
        // The gate's middle is at -8 and its top at -46. The gradient and the line between its
        // wings repeat these numbers and must change with them.
        using var gate = SKPath.ParseSvgPathData("M-24 0 L-24 -26 Q-24 -44 -8 -46 Q8 -44 8 -26 L8 0 Z");
        canvas.Shape(gate, Line(Palette.Mix(Palette.Ink, air, haze), 6));
        canvas.Shape(gate, Vertical(-46, 0, Palette.Mix(Palette.DarkWood, air, haze), Palette.Mix(Palette.Wood, air, haze)));
        canvas.Stroke(-8, -44, -8, 0, Line(Palette.Mix(Palette.Ink, air, haze).Fade(.6f), 2));
    }

    private static void Stones(SKCanvas canvas, SKRect wall, SKColor air, float haze)
    {
        // The seed comes from the wall itself, so a wall keeps its pattern in every build, and
        // moving or widening it may change the pattern.
        var random = new Random((int)wall.Width + (int)wall.Left);
        // One stone per 260 units of surface: a tower of 34 by 150 gets 20.
        for (var i = 0; i < wall.Width * wall.Height / 260; i++)
        {
            // The margins allow for a stone's 8 by 4, so it ends at least 3 before the right edge
            // and 4 above the foot.
            var (x, y) = (wall.Left + 3 + random.NextSingle() * (wall.Width - 14), wall.Top + 6 + random.NextSingle() * (wall.Height - 14));
            canvas.Box(SKRect.Create(x, y, 8, 4), 1.5f, Fill(Palette.Mix(WallShade, air, haze).Fade(.6f)));
        }
    }
}
