/*
 * Paints the name by stroking one path many times, from the widest line to the narrowest, so that
 * each layer leaves only a rim of the one below. DancingLine builds that path from single letters;
 * Paint adds the layers and then the quill on top. Copies moved down a little come before their
 * unmoved layer and give the letters their thickness. Nearly all measures are fractions of the
 * letter size, so the picture scales with its area, except for Bend, which is a fixed length.
 */
using SkiaSharp;
using static Quillmoor.ContentBuilder.Drawing;

namespace Quillmoor.ContentBuilder;

/// <summary>The game's name: letters dancing on an arc, and the quill that wrote them.</summary>
public static class Logo
{
    private const string Name = "Quillmoor";
    /// <summary>
    /// A letter sinks by the square of its distance from the middle divided by this, so a larger
    /// number makes a flatter arc.
    /// </summary>
    private const float Bend = 2400;

    private static readonly SKColor Rim = SKColor.Parse("#14606E");

    public static void Paint(SKCanvas canvas, SKRect area, Lettering letters)
    {
        var size = area.Width * .138f;
        var baseline = area.Bottom - size * .70f;
        using var line = DancingLine(letters, size, area.MidX - size * .12f, baseline);
        var pen = Lettering.PenWidth(size) * 1.12f;

        // The layers must stay in this order, since a wider line would cover the narrower ones.
        // The widths beyond the pen, .40, .30 and .13 of the size, leave rims of .05 ink, .085
        // teal and .065 ink on each side.
        canvas.At(0, size * .13f, () => canvas.Shape(line, Line(Palette.Ink.Fade(.45f), pen + size * .40f, size * .05f)));
        canvas.At(0, size * .085f, () => canvas.Shape(line, Line(Palette.Ink, pen + size * .40f)));
        canvas.Shape(line, Line(Palette.Ink, pen + size * .40f));
        canvas.At(0, size * .05f, () => canvas.Shape(line, Line(Rim, pen + size * .30f)));
        canvas.Shape(line, Shaded(pen + size * .30f, baseline - size * 1.1f, baseline + size * .1f, "#7FE9D6", "#22A9A3"));
        canvas.At(0, size * .05f, () => canvas.Shape(line, Line(Palette.Ink, pen + size * .13f)));
        canvas.Shape(line, Line(Palette.Ink, pen + size * .13f));

        canvas.At(0, size * .035f, () => canvas.Shape(line, Line(SKColor.Parse("#C0692E"), pen)));
        canvas.Shape(line, Shaded(pen, baseline - size, baseline + size * .05f, "#FFFFFF", "#FFF4CF", "#FFD257", "#F5A536"));
        // The first two digits are the opacity, so this white fades out downwards. The thin line
        // is moved up and to the left to look like light from there.
        var shine = Shaded(pen * .26f, baseline - size * .95f, baseline - size * .25f, "#E6FFFFFF", "#00FFFFFF");
        canvas.At(-pen * .12f, -pen * .14f, () => canvas.Shape(line, shine));
        Quill(canvas, area.Right - size * .70f, baseline - size * .42f, size);
    }

    /// <summary>The quill alone, before the name is written.</summary>
    public static void Quill(SKCanvas canvas, SKRect area)
    {
        var size = area.Height * .70f;
        Quill(canvas, area.MidX - size * .24f, area.Bottom - size * .06f, size);
    }

    private static SKPaint Shaded(float width, float top, float bottom, params string[] colors)
    {
        // The gradient comes as a paint for filling; it is turned into a round pen here so that
        // its joins match the plain lines.
        var paint = Vertical(top, bottom, colors.Select(SKColor.Parse).ToArray());
        paint.Style = SKPaintStyle.Stroke;
        paint.StrokeWidth = width;
        paint.StrokeCap = SKStrokeCap.Round;
        paint.StrokeJoin = SKStrokeJoin.Round;
        return paint;
    }

    /// <summary>Gives each letter on the arc its own slight tilt and size.</summary>
    private static SKPath DancingLine(Lettering letters, float size, float middle, float baseline)
    {
        // Both lists need one entry for each letter of the name, or the loop below fails on the
        // missing index.
        float[] sizes = [1.20f, .97f, 1, 1.03f, 1, 1, 1.02f, .98f, 1];
        float[] tilts = [-4, 3, -3, 2, -2, 1, -3, 3, 2];
        var gap = size * .17f;
        var widths = Name.Select((letter, i) => letters.Width(letter.ToString(), size * sizes[i])).ToArray();
        // Half of the full width, with one gap fewer than there are letters, puts the line's
        // middle at the given point.
        var x = middle - (widths.Sum() + gap * (Name.Length - 1)) / 2;
        using var whole = new SKPathBuilder();
        for (var i = 0; i < Name.Length; i++)
        {
            using var letter = letters.PenLine(Name[i].ToString(), size * sizes[i]);
            var away = x + widths[i] / 2 - middle;
            // A letter 240 units right of the middle turns by 9 degrees besides its own tilt and
            // sinks by 24. It turns about its own middle first and is moved into place afterwards.
            var turn = SKMatrix.CreateRotationDegrees(tilts[i] + away / Bend * 90, widths[i] / 2, -size / 2);
            letter.Transform(turn.PostConcat(SKMatrix.CreateTranslation(x, baseline + away * away / Bend - size * .05f)));
            whole.AddPath(letter);
            x += widths[i] + gap;
        }

        return whole.Detach();
    }

    /// <summary>A feather pen that stands on its tip at the given point and leans to the right.</summary>
    private static void Quill(SKCanvas canvas, float x, float y, float size) => canvas.At(x, y, () =>
    {
        // The shapes are drawn around the tip near 0, 0 and rise to -126, so the point passed in
        // is where the pen stands.
        using var vane = SKPath.ParseSvgPathData(
            "M0 -22 C-9 -34 -14 -52 -12 -72 L-8 -70 C-12 -92 -4 -112 12 -126 C18 -108 18 -92 13 -78 L18 -80 C16 -58 12 -38 3 -22 Z");
        using var nib = SKPath.ParseSvgPathData("M0 2 L-4 -13 L1.5 -24 L5 -12 Z");
        using var shaft = SKPath.ParseSvgPathData("M1 -14 C0 -50 2 -88 11 -118");
        canvas.Shape(vane, Line(Palette.Ink, 9));
        canvas.Shape(nib, Line(Palette.Ink, 9));
        canvas.Shape(vane, Vertical(-126, -22, SKColor.Parse("#FFFDF6"), SKColor.Parse("#FFC9AE"), Palette.Coral, Palette.DeepCoral));
        // The barbs are longer than the vane is wide and are cut off at its edge. Without the
        // restore, the shaft and nib would be cut off as well.
        canvas.Save();
        canvas.ClipPath(vane, antialias: true);
        for (var i = 0; i < 9; i++)
        {
            canvas.Stroke(4, -30 - i * 11, 24, -52 - i * 11, Line(Palette.DeepCoral.Fade(.28f), 1.8f));
            canvas.Stroke(2, -30 - i * 11, -18, -48 - i * 11, Line(SKColors.White.Fade(.35f), 1.8f));
        }

        canvas.Restore();
        canvas.Shape(shaft, Line(Palette.Ink, 4.6f));
        canvas.Shape(shaft, Line(Palette.Cream, 2.2f));
        // Painted last, to cover the lower end of the shaft.
        canvas.Shape(nib, Vertical(-24, 2, Palette.LightBrass, Palette.Copper));
    }, 16, size / 88, size / 92);
}
