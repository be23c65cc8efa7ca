using Quillmoor.Game;
using SkiaSharp;

namespace Quillmoor.ContentBuilder;

/// <summary>Painted titles in the game's own typeface, for text in any language. The first one waits for the typeface's download.</summary>
public sealed class Headlines(string project)
{
    private readonly Lazy<SKTypeface> _typeface = new(() =>
    {
        var typeface = new FetchedTypeface(project);
        return typeface.Wait()
            ? SKTypeface.FromFile(Path.Combine(typeface.Folder, GameStyle.ExtraBoldFont))
            : throw new FileNotFoundException($"There is no typeface in {typeface.Folder}.");
    });

    /// <summary>Draws lines of text as large as the area allows.</summary>
    /// <param name="text">"/" begins a new line and "_" is a space.</param>
    /// <param name="align">0 left, .5 middle.</param>
    public void Draw(SKCanvas canvas, string text, SKRect area, float largest, float align, SKColor lower)
    {
        const float LineHeight = 1.16f;
        var lines = text.Replace('_', ' ').Split('/');
        using var font = new SKFont(_typeface.Value, 100) { Subpixel = true };
        var widest = lines.Max(line => font.MeasureText(line));
        font.Size = Math.Min(largest, Math.Min(100 * area.Width / widest, area.Height / (lines.Length * LineHeight)));
        var top = area.MidY - lines.Length * LineHeight * font.Size / 2;
        for (var i = 0; i < lines.Length; i++)
        {
            var x = area.Left + (area.Width - font.MeasureText(lines[i])) * align;
            DrawLine(canvas, lines[i], x, top + (i + .86f) * LineHeight * font.Size, font, lower);
        }
    }

    private static void DrawLine(SKCanvas canvas, string line, float x, float baseline, SKFont font, SKColor lower)
    {
        using var letters = font.GetTextPath(line, new SKPoint(x, baseline));
        var outline = font.Size * .24f;
        canvas.At(0, font.Size * .06f, () => canvas.Shape(letters, Drawing.Line(Palette.Ink, outline)));
        canvas.Shape(letters, Drawing.Line(Palette.Ink, outline));
        canvas.Shape(letters, Drawing.Vertical(baseline - font.Size * .8f, baseline, SKColors.White, SKColors.White, lower));
    }
}
