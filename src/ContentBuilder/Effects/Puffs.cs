using SkiaSharp;
using static Quillmoor.ContentBuilder.Drawing;

namespace Quillmoor.ContentBuilder;

public readonly record struct Ball(float X, float Y, float Radius);

/// <summary>Clouds, fire and smoke: many balls with one outline, and paler ones inside that shift towards the light.</summary>
public static class Puffs
{
    /// <param name="layers">Colours from the outermost to the innermost.</param>
    /// <param name="gather">How far the inner layers contract towards the middle, from 0 to 1.</param>
    public static void Draw(SKCanvas canvas, IReadOnlyList<Ball> balls, float ink, float gather, params SKColor[] layers)
    {
        var drawn = balls.Where(b => b.Radius > .4f).ToArray();
        if (drawn.Length == 0)
        {
            return;
        }

        var (x, y) = (drawn.Average(b => b.X), drawn.Average(b => b.Y));
        foreach (var ball in drawn)
        {
            canvas.Dot(ball.X, ball.Y, ball.Radius + ink, Fill(Palette.Ink));
        }

        for (var layer = 0; layer < layers.Length; layer++)
        {
            var part = layer / (float)Math.Max(1, layers.Length);
            foreach (var ball in drawn)
            {
                var size = ball.Radius * (1 - part * .55f);
                canvas.Dot(Curves.Mix(ball.X, x, part * gather) - ball.Radius * part * .16f,
                    Curves.Mix(ball.Y, y, part * gather) - ball.Radius * part * .22f,
                    size, Fill(layers[layer]));
            }
        }
    }
}
