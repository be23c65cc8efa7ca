/*
 * Paints buttons as a stack of shadow, ink, dark edge, coloured face and gloss. The state string
 * picks the look: "pressed" lowers the face and drops the shadow, "ready" adds a glow, and any
 * other text gives the plain raised button.
 */
using SkiaSharp;
using static Quillmoor.ContentBuilder.Drawing;

namespace Quillmoor.ContentBuilder;

/// <summary>Buttons are raised on a darker edge, into which a pressed one sinks.</summary>
public static class Buttons
{
    /// <param name="edge">Height by which the button is raised.</param>
    public static void Button(SKCanvas canvas, SKRect area, ColorSet colors, string state, float radius, float edge)
    {
        var body = area.Grow(-4, -4, -4, -10);
        var pressed = state == "pressed";
        // With an edge of 10 the face sinks by 7.5, so 2.5 of the edge stay in view.
        var sunk = pressed ? edge * .75f : 0;
        if (!pressed)
        {
            canvas.Box(body.Grow(0, -5, 0, 4), radius, Fill(Palette.Ink.Fade(.36f), 2.5f));
        }

        var face = new SKRect(body.Left, body.Top + sunk, body.Right, body.Bottom - edge + sunk);
        // The top follows the face while the bottom stays put, so a pressed button gets lower
        // without moving its base.
        var whole = new SKRect(body.Left, face.Top, body.Right, body.Bottom);
        canvas.Box(whole.Grow(3), radius + 3, Fill(Palette.Ink));
        canvas.Box(whole, radius, Fill(colors.Edge));
        canvas.Box(face, radius, Vertical(face.Top, face.Bottom, colors.Upper, colors.Lower));
        canvas.Within(face, radius, () => Gloss(canvas, face, colors.Shine.Fade(pressed ? .14f : .42f)));
        canvas.Box(face.Grow(-2.4f), radius - 2.4f, Line(colors.Shine.Fade(pressed ? .55f : .85f), 2.2f));
        if (state == "ready")
        {
            canvas.Within(face, radius, () => canvas.Box(face, radius, Line(SKColor.Parse("#FFF2A0").Fade(.85f), 12, 3.5f)));
            canvas.Box(face.Grow(-2), radius - 2, Line(SKColor.Parse("#FFFBE0"), 3));
        }
    }

    /// <summary>The highlight on the upper part, with a lower edge that sags in the middle.</summary>
    private static void Gloss(SKCanvas canvas, SKRect face, SKColor color)
    {
        using var shine = new SKPathBuilder();
        shine.MoveTo(face.Left, face.Top);
        shine.LineTo(face.Right, face.Top);
        shine.LineTo(face.Right, face.Top + face.Height * .40f);
        // A quadratic curve passes halfway between its ends and its control point, so the gloss
        // reaches down to 48 percent in the middle.
        shine.QuadTo(face.MidX, face.Top + face.Height * .56f, face.Left, face.Top + face.Height * .40f);
        shine.Close();
        canvas.Shape(shine, Fill(color));
    }
}
