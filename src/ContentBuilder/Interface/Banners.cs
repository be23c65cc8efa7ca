/*
 * Paints banners from the settings of a recipe line, and buttons and ribbons with painted words.
 * Banner clips to a rounded frame and fills it from back to front with a background, things and
 * figures, then adds the highlight and lastly the title, so that no picture covers the words.
 * Places, figures and things come as bitmaps from the paint box; they are requested in the
 * canvas's real pixels, by its horizontal scale, and then drawn at their size in canvas units,
 * which keeps them sharp.
 */
using SkiaSharp;
using static Quillmoor.ContentBuilder.Drawing;

namespace Quillmoor.ContentBuilder;

/// <summary>Banner pictures: a title next to figures or things, in front of rays or a view of the moor.</summary>
public sealed class Banners(PaintBox box)
{
    /// <summary>
    /// Rim, clip and highlight add their own offset to this radius, so that their curves run
    /// parallel.
    /// </summary>
    private const float Corner = 24;

    /// <param name="title">Empty for a picture without words.</param>
    public void Banner(SKCanvas canvas, SKRect area, ColorSet colors, RecipeLine line, string title)
    {
        var frame = area.Grow(-5);
        // A square frame counts as tall too. Things has a stricter test of its own, height above
        // width, so a frame of 100 by 90 is tall here but wide there.
        var isTall = frame.Height > frame.Width * .8f;
        canvas.Box(frame.Grow(3), Corner + 3, Fill(Palette.Ink));
        canvas.Within(frame, Corner, () =>
        {
            Background(canvas, frame, colors, line);
            Things(canvas, frame, line, isTall || title.Length == 0);
            Figures(canvas, frame, line, isTall, title.Length > 0);
        });
        canvas.Box(frame.Grow(-2.5f), Corner - 2.5f, Line(colors.Shine.Fade(.85f), 3));
        if (title.Length > 0)
        {
            // The title gets the top 30 percent of a tall frame, or the left part of a wide one,
            // up to the share that the recipe's "room" sets.
            var room = isTall
                ? new SKRect(frame.Left + 40, frame.Top + 24, frame.Right - 40, frame.Top + frame.Height * .30f)
                : new SKRect(frame.Left + 30, frame.Top + 16, frame.Left + frame.Width * line.Number("room", .52f), frame.Bottom - 16);
            var largest = line.Number("letters", isTall ? 92 : frame.Height * .27f);
            box.Headlines.Draw(canvas, title, room, largest, isTall ? .5f : 0, colors.Upper);
        }
    }

    /// <summary>Rays and sparkles in one colour.</summary>
    public static void Backdrop(SKCanvas canvas, SKRect area, ColorSet colors)
    {
        canvas.Box(area, 0, Vertical(area.Top, area.Bottom, colors.Upper, colors.Lower, colors.Edge));
        Lights.Rays(canvas, area, SKColors.White.Fade(.14f));
        // Seeding with the width makes the sparkles repeatable: areas of equal width draw the same
        // sequence of numbers. Another draw inside the loop would move the later stars.
        var random = new Random((int)area.Width);
        // One star for each 12000 square units, rounded up: 400 by 200 gives 6.67 and therefore
        // seven stars.
        for (var i = 0; i < area.Width * area.Height / 12000; i++)
        {
            var (x, y) = (area.Left + random.NextSingle() * area.Width, area.Top + random.NextSingle() * area.Height);
            using var star = Star(x, y, 4, 5 + random.NextSingle() * 11, 2);
            canvas.Shape(star, Fill(SKColors.White.Fade(.55f)));
        }
    }

    /// <summary>A button with painted words.</summary>
    public void WordButton(SKCanvas canvas, SKRect area, ColorSet colors, string title)
    {
        // The empty state gives the plain raised look. The words keep 24 off the bottom, because
        // the button's face ends 20 above it.
        Buttons.Button(canvas, area, colors, "", 22, 10);
        box.Headlines.Draw(canvas, title, area.Grow(-26, -12, -26, -24), area.Height * .36f, .5f, colors.Shine);
    }

    /// <summary>A ribbon with painted words.</summary>
    public void WordRibbon(SKCanvas canvas, SKRect area, ColorSet colors, string title)
    {
        Ribbons.Ribbon(canvas, area, colors);
        box.Headlines.Draw(canvas, title, area.Grow(-80, -10, -80, -22), area.Height * .40f, .5f, colors.Shine);
    }

    private void Background(SKCanvas canvas, SKRect frame, ColorSet colors, RecipeLine line)
    {
        if (line.Has("place"))
        {
            using var view = box.PaintPlace(line.Word("place"), (int)(frame.Width * canvas.TotalMatrix.ScaleX));
            using var image = SKImage.FromBitmap(view);
            var height = frame.Width * view.Height / view.Width;
            // "look" is the share of the view's height that should come to the middle of the
            // frame. With a view 500 high, a frame 200 high and .5, the view moves up by 250 - 100
            // = 150; with .1 the result of -50 is clamped to 0, so that no gap opens at the top.
            // Math.Clamp throws if its maximum is below its minimum, so the scaled view must be at
            // least as high as the frame.
            var top = frame.Top - Math.Clamp(height * line.Number("look", .5f) - frame.Height / 2, 0, height - frame.Height);
            canvas.Picture(image, SKRect.Create(frame.Left, top, frame.Width, height));
            return;
        }

        Backdrop(canvas, frame, colors);
    }

    /// <summary>The first figure stands in front; the others look over its shoulders.</summary>
    private void Figures(SKCanvas canvas, SKRect frame, RecipeLine line, bool isTall, bool hasTitle)
    {
        var units = line.Numbers("units");
        var tall = frame.Height * (isTall ? .62f : 1.02f) * line.Number("figure-size", 1);
        var middle = isTall || !hasTitle ? frame.MidX : frame.Left + frame.Width * line.Number("stand", .76f);
        // Runs backwards so that the first unit is painted last, over the others.
        for (var i = units.Length - 1; i >= 0; i--)
        {
            // The integer division cuts towards zero, so units 1, 2, 3 and 4 get the factors 1,
            // -1, 2 and -2 and stand alternately right and left of the first.
            var aside = i == 0 ? 0 : (i % 2 * 2 - 1) * (i + 1) / 2 * tall * .46f;
            var sharpness = canvas.TotalMatrix.ScaleX;
            var (side, unit) = (tall * 1.7f, tall / 2.15f);
            using var picture = box.Cast.Paint((int)units[i], line.Word("pose", "rest"), (int)(side * sharpness), unit * sharpness,
                i % 2 == 0 ? 18 : -10, 3 * sharpness);
            using var image = SKImage.FromBitmap(picture);
            // The others stand higher than the first and so seem farther back. In a wide frame the
            // feet move down by a tenth of the figure: at a height of 200 and normal size, the
            // first foot lies 12.4 below the frame, where Banner's clip hides it.
            var foot = frame.Bottom - frame.Height * (i == 0 ? .04f : .09f) + (isTall ? 0 : tall * .10f);
            canvas.Oval(middle + aside, foot, unit * .66f, unit * .20f, Fill(Palette.Ink.Fade(.34f), unit * .06f));
            // Puts the point that lies FootHeight down the picture exactly on the foot line, over
            // the shadow.
            canvas.Picture(image, SKRect.Create(middle + aside - side / 2, foot - side * ThingBook.FootHeight, side, side));
        }
    }

    private void Things(SKCanvas canvas, SKRect frame, RecipeLine line, bool isCentred)
    {
        var names = line.Words("things");
        var size = frame.Height * (frame.Height > frame.Width ? .30f : .62f) * line.Number("thing-size", 1);
        for (var i = 0; i < names.Length; i++)
        {
            // Three centred things stand at -1.05, 0 and 1.05 sizes from the middle. Otherwise
            // they run leftwards from the right edge in steps of .82, less than their width, so
            // each later picture overlaps the one before.
            var x = isCentred ? frame.MidX + (i - (names.Length - 1) / 2f) * size * 1.05f : frame.Right - size * (.62f + i * .82f);
            var y = frame.Height > frame.Width ? frame.Bottom - size * .70f : frame.MidY + (i % 2 - .35f) * size * .16f;
            using var picture = box.Things.Icon(names[i], (int)(size * canvas.TotalMatrix.ScaleX), (_, usual) => usual);
            using var image = SKImage.FromBitmap(picture);
            canvas.Picture(image, SKRect.Create(x - size / 2, y - size / 2, size, size));
        }
    }
}
