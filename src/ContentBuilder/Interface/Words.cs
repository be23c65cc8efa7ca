using SkiaSharp;

namespace Quillmoor.ContentBuilder;

/// <summary>Digits and words in the house lettering, in two tones of a colour.</summary>
public static class Words
{
    public static void Paint(SKCanvas canvas, SKRect area, ColorSet colors, string text, Lettering letters)
    {
        var size = area.Height * .74f;
        size = Math.Min(size, size * area.Width * .92f / letters.Width(text, size));
        var style = new LetterStyle(Palette.Mix(colors.Shine, SKColors.White, .55f), Palette.Ink, colors.Upper);
        letters.Draw(canvas, text, area.MidX, area.MidY + size * .47f, size, style);
    }
}
