using System.Globalization;
using SkiaSharp;

namespace Quillmoor.ContentBuilder;

/// <summary>The colours of letters. Widths and drop are fractions of the letter's height.</summary>
/// <param name="Lower">Colour of the lower half, for letters in two tones.</param>
public sealed record LetterStyle(SKColor Fill, SKColor Outline = default, SKColor? Lower = null, float OutlineWidth = .20f,
    float Drop = .07f,
    float Weight = 1);

/// <summary>The house lettering: every letter is a centre line on a cap height of 10, stroked with a fat round pen.</summary>
public sealed class Lettering
{
    private const float Pen = 2.35f;
    private const float Spacing = 1.15f;
    private const float WordSpace = 3;

    private readonly Dictionary<char, (float Width, string Line)> _letters = [];

    /// <param name="text">A line for each letter: the letter, its width, and its centre line as path data.</param>
    public Lettering(string text)
    {
        foreach (var line in text.Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
        {
            var words = line.Split(' ', 3);
            _letters.Add(words[0][0], (float.Parse(words[1], CultureInfo.InvariantCulture), words[2]));
        }
    }

    public float Width(string text, float size)
    {
        using var path = CentreLine(text, out var width);
        return width * size / (10 + Pen);
    }

    /// <param name="size">Height of a capital letter.</param>
    /// <param name="align">0 begins at x, .5 centres on it, 1 ends there.</param>
    public void Draw(SKCanvas canvas, string text, float x, float baseline, float size, LetterStyle style, float align = .5f)
    {
        using var path = CentreLine(text, out var width);
        var scale = size / (10 + Pen);
        path.Transform(SKMatrix.CreateScaleTranslation(scale, scale, x - width * scale * align, baseline - Pen / 2 * scale));
        var pen = Pen * scale * style.Weight;
        if (style.Outline.Alpha > 0)
        {
            var outline = pen + size * style.OutlineWidth;
            canvas.At(0, size * style.Drop, () => canvas.Shape(path, Drawing.Line(style.Outline, outline)));
            canvas.Shape(path, Drawing.Line(style.Outline, outline));
        }

        var fill = Drawing.Line(style.Fill, pen);
        if (style.Lower is { } lower)
        {
            fill.Shader = SKShader.CreateLinearGradient(new SKPoint(0, baseline - size), new SKPoint(0, baseline),
                [style.Fill, style.Fill, lower, lower], [0, .48f, .60f, 1], SKShaderTileMode.Clamp);
        }

        canvas.Shape(path, fill);
    }

    /// <summary>The line that the pen follows, from the left end of the baseline, for letters that are painted in a special way.</summary>
    public SKPath PenLine(string text, float size)
    {
        var path = CentreLine(text, out _);
        var scale = size / (10 + Pen);
        path.Transform(SKMatrix.CreateScaleTranslation(scale, scale, 0, -Pen / 2 * scale));
        return path;
    }

    public static float PenWidth(float size) => Pen * size / (10 + Pen);

    private SKPath CentreLine(string text, out float width)
    {
        using var path = new SKPathBuilder();
        var x = Pen / 2;
        foreach (var character in text)
        {
            if (character == ' ')
            {
                x += WordSpace;
                continue;
            }

            var letter = _letters[character];
            using var line = SKPath.ParseSvgPathData(letter.Line);
            line.Transform(SKMatrix.CreateTranslation(x, -10));
            path.AddPath(line);
            x += letter.Width + Pen + Spacing;
        }

        width = x - Spacing - Pen / 2;
        return path.Detach();
    }
}
