using Quillmoor.Engine;
using SkiaSharp;

namespace Quillmoor.ContentBuilder;

/// <summary>A finished sheet, loaded to show its sprites as the game will.</summary>
public sealed class PaintedSheet : IDisposable
{
    private readonly SKImage _picture;
    private readonly Dictionary<string, SheetEntry> _sprites;
    private readonly float _scale;

    /// <param name="path">Path of the PNG.</param>
    public PaintedSheet(string path)
    {
        _picture = SKImage.FromEncodedData(path);
        var description = SheetDescription.Parse(File.ReadAllText(Path.ChangeExtension(path, ".sheet")));
        _sprites = description.Entries.ToDictionary(e => e.Name);
        _scale = description.PixelsPerUnit / 100;
    }

    public IEnumerable<string> Names => _sprites.Keys;

    public SKSize Size(string name) => new(_sprites[name].Width / _scale, _sprites[name].Height / _scale);

    /// <summary>Stretches the sprite over the area; its borders keep their size.</summary>
    public void Draw(SKCanvas canvas, string name, SKRect area)
    {
        var sprite = _sprites[name];
        var border = sprite.Border;
        float[] sourceX = [sprite.X, sprite.X + border.Left, sprite.X + sprite.Width - border.Right, sprite.X + sprite.Width];
        float[] sourceY = [sprite.Y, sprite.Y + border.Top, sprite.Y + sprite.Height - border.Bottom, sprite.Y + sprite.Height];
        float[] targetX = [area.Left, area.Left + border.Left / _scale, area.Right - border.Right / _scale, area.Right];
        float[] targetY = [area.Top, area.Top + border.Top / _scale, area.Bottom - border.Bottom / _scale, area.Bottom];
        var smooth = new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear);
        for (var row = 0; row < 3; row++)
        {
            for (var column = 0; column < 3; column++)
            {
                var source = new SKRect(sourceX[column], sourceY[row], sourceX[column + 1], sourceY[row + 1]);
                var target = new SKRect(targetX[column], targetY[row], targetX[column + 1], targetY[row + 1]);
                if (source.Width > 0 && source.Height > 0 && target.Width > 0 && target.Height > 0)
                {
                    canvas.DrawImage(_picture, source, target, smooth);
                }
            }
        }
    }

    /// <summary>Draws a frame of a trimmed animation as the game does, with its untrimmed size around a point.</summary>
    /// <param name="feet">Height of the point in the untrimmed frame, as a fraction from the top; horizontally it is centred.</param>
    public void DrawWhole(SKCanvas canvas, int index, SKPoint point, float feet, float size)
    {
        var sprite = _sprites.Values.ElementAt(index);
        size /= _scale;
        var left = point.X - sprite.PivotX * size;
        var top = point.Y + (0.5f - feet) * sprite.FullHeight * size - (sprite.Height - sprite.PivotY) * size;
        canvas.DrawImage(_picture, SKRect.Create(sprite.X, sprite.Y, sprite.Width, sprite.Height),
            SKRect.Create(left, top, sprite.Width * size, sprite.Height * size),
                new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
    }

    public void Dispose() => _picture.Dispose();
}
