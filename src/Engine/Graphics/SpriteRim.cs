namespace Quillmoor.Engine;

/// <summary>
/// Creates the white outline of a sprite at half its size: soft enough, and a quarter of the memory. Drawn below a figure in any colour, it
/// costs only one more shape.
/// </summary>
internal static class SpriteRim
{
    /// <summary>Empty pixels around the shape for the outline.</summary>
    private const int Margin = 3;

    /// <summary>How much of the outline a pixel gets from a diagonal neighbour, and from the next but one.</summary>
    private const float Diagonal = 0.9f;
    private const float Far = 0.6f;

    public static Sprite Of(Sprite sprite)
    {
        var entry = sprite.Entry;
        var (width, height) = (((entry.Width + 1) / 2) + (2 * Margin), ((entry.Height + 1) / 2) + (2 * Margin));
        var shape = Shape(sprite, width, height);
        var pixels = new byte[width * height * 4];
        for (var y = 2; y < height - 2; y++)
        {
            for (var x = 2; x < width - 2; x++)
            {
                var i = (y * width) + x;
                int around = Math.Max(Math.Max(shape[i - 1], shape[i + 1]), Math.Max(shape[i - width], shape[i + width]));
                int corners = Math.Max(
                    Math.Max(shape[i - width - 1], shape[i - width + 1]), Math.Max(shape[i + width - 1], shape[i + width + 1]));
                int far = Math.Max(Math.Max(shape[i - 2], shape[i + 2]), Math.Max(shape[i - (2 * width)], shape[i + (2 * width)]));
                int inside = Math.Min(
                    Math.Min(shape[i], Math.Min(shape[i - 1], shape[i + 1])), Math.Min(shape[i - width], shape[i + width]));
                var rim = Math.Max(Math.Max(shape[i], around), Math.Max(corners * Diagonal, far * Far));
                pixels.AsSpan(i * 4, 4).Fill((byte)(rim * (255 - inside) / 255));
            }
        }

        var (pivotX, pivotY) = ((entry.PivotX / 2) + Margin, (entry.PivotY / 2) + Margin);
        var drawn = new SheetEntry(sprite.Name, 0, 0, width, height, pivotX, pivotY, width, height);
        return new Sprite(new Texture(width, height, pixels), drawn, sprite.PixelsPerUnit / 2);
    }

    /// <summary>The sprite's opacity at half its size. Its lower left corner stays on a whole pixel to keep the outline steady.</summary>
    private static byte[] Shape(Sprite sprite, int width, int height)
    {
        var (texture, entry) = (sprite.Texture, sprite.Entry);
        var pixels = new byte[entry.Width * entry.Height * 4];
        texture.Copy(entry.X, entry.Y, entry.Width, entry.Height, pixels);
        var shape = new byte[width * height];
        var odd = entry.Height % 2;
        for (var y = 0; y < entry.Height; y++)
        {
            var row = ((Margin + ((y + odd) / 2)) * width) + Margin;
            var from = y * entry.Width * 4;
            for (var x = 0; x < entry.Width; x++)
            {
                shape[row + (x / 2)] += (byte)(pixels[from + (x * 4) + 3] >> 2);
            }
        }

        return shape;
    }
}
