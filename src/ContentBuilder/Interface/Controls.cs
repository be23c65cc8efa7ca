/*
 * Paints the parts of forms, each in the state its flag asks for. TickBox and Field share Inset, a
 * pale recess with an ink rim, while Switch borrows its resting groove from Gauges. The methods
 * hold no state; a change of state means painting another picture.
 */
using SkiaSharp;
using static Quillmoor.ContentBuilder.Drawing;

namespace Quillmoor.ContentBuilder;

/// <summary>Tabs, checkboxes, switches and text fields.</summary>
public static class Controls
{
    /// <summary>Open at the bottom, so that the selected tab joins the page below it.</summary>
    public static void Tab(SKCanvas canvas, SKRect area, ColorSet colors, bool chosen)
    {
        // The tab reaches 20 pixels below the area, more than its corner radius and rim, and the
        // clip cuts it there. This leaves straight sides and no ink along the bottom.
        var tab = area.Grow(-4, -4, -4, 20);
        canvas.Save();
        canvas.ClipRect(area);
        canvas.Box(tab.Grow(3), 17, Fill(Palette.Ink));
        var paint = chosen ? Vertical(area.Top, area.Bottom, SKColor.Parse("#FFFBEF"), Palette.Cream)
            : Vertical(area.Top, area.Bottom, colors.Upper, colors.Lower);
        canvas.Box(tab, 14, paint);
        if (!chosen)
        {
            canvas.Box(tab.Grow(-2), 12, Line(colors.Shine.Fade(.45f), 2));
            // Darkens the last 8 pixels, so that a tab that isn't chosen seems to lie behind the
            // page.
            canvas.Box(new SKRect(tab.Left, area.Bottom - 8, tab.Right, area.Bottom), 0,
                Vertical(area.Bottom - 8, area.Bottom, Palette.Ink.Fade(0), Palette.Ink.Fade(.35f)));
        }

        canvas.Restore();
    }

    /// <summary>The page that tabs belong to.</summary>
    public static void Page(SKCanvas canvas, SKRect area, float radius)
    {
        canvas.Box(area.Grow(-1), radius + 3, Fill(Palette.Ink));
        canvas.Box(area.Grow(-4), radius, Fill(Palette.Cream));
    }

    public static void TickBox(SKCanvas canvas, SKRect area, ColorSet colors, bool on)
    {
        var box = area.Grow(-4);
        // Painted in both states: when the box is on, the colour covers the recess but leaves its
        // ink rim.
        Inset(canvas, box, 10);
        if (!on)
        {
            return;
        }

        canvas.Box(box, 10, Vertical(box.Top, box.Bottom, colors.Upper, colors.Lower));
        canvas.Box(box.Grow(-2), 8, Line(colors.Shine.Fade(.8f), 2));
        using var tick = new SKPathBuilder();
        tick.MoveTo(box.Left + box.Width * .25f, box.Top + box.Height * .52f);
        tick.LineTo(box.Left + box.Width * .44f, box.Top + box.Height * .71f);
        tick.LineTo(box.Left + box.Width * .76f, box.Top + box.Height * .30f);
        // The same stroke twice: 10.5 of ink below 5.6 of white leaves a rim of about 2.5 on each
        // side.
        canvas.Shape(tick, Line(Palette.Ink, 10.5f));
        canvas.Shape(tick, Line(SKColors.White, 5.6f));
    }

    public static void Switch(SKCanvas canvas, SKRect area, ColorSet colors, bool on)
    {
        var groove = area.Grow(-4);
        var radius = groove.Height / 2;
        if (on)
        {
            canvas.Box(groove.Grow(3), radius + 3, Fill(Palette.Ink));
            // The gradient runs from Lower to Upper, the reverse of a tab's, which makes the
            // groove look hollow.
            canvas.Box(groove, radius, Vertical(groove.Top, groove.Bottom, colors.Lower, colors.Upper));
        }
        else
        {
            Gauges.Groove(canvas, area);
        }

        // The knob's centre stays one radius from the end, so its edge meets the groove's. A
        // groove from 4 to 104 that is 32 high puts it at 20 or 88.
        var x = on ? groove.Right - radius : groove.Left + radius;
        canvas.Dot(x, groove.MidY, radius + 3, Fill(Palette.Ink));
        canvas.Dot(x, groove.MidY, radius, Fill(SKColor.Parse("#D9B98C")));
        canvas.Dot(x, groove.MidY - 1.4f, radius - 1.2f, Vertical(groove.Top, groove.Bottom, SKColors.White, SKColor.Parse("#F6E2BB")));
    }

    /// <summary>A text field, with a coloured rim while it has the focus.</summary>
    public static void Field(SKCanvas canvas, SKRect area, ColorSet colors, bool focused)
    {
        var field = area.Grow(-4);
        if (focused)
        {
            // Three nested boxes make the rim, 2 pixels of Edge around 3 of Upper. The outermost
            // grows by 3.5, which still fits into the 4 taken off above.
            canvas.Box(field.Grow(3.5f), 16, Fill(colors.Edge));
            canvas.Box(field.Grow(1.5f), 14, Fill(colors.Upper));
            canvas.Box(field.Grow(-1.5f), 11, Fill(SKColor.Parse("#FFFEFA")));
            return;
        }

        Inset(canvas, field, 12);
    }

    private static void Inset(SKCanvas canvas, SKRect area, float radius)
    {
        canvas.Box(area.Grow(3), radius + 3, Fill(Palette.Ink));
        canvas.Box(area, radius, Fill(SKColor.Parse("#FFFBF0")));
        canvas.Within(area, radius,
            () => canvas.Box(area.Grow(3, 3, 3, 8), radius + 3, Line(SKColor.Parse("#B98A58").Fade(.55f), 8, 2.4f)));
    }
}
