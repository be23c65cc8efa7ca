using SkiaSharp;

namespace Quillmoor.Engine;

/// <summary>A texture of glyphs, packed in rows from the top.</summary>
internal sealed class GlyphPage
{
    public const int Side = 1024;

    private readonly List<Shelf> _shelves = [];
    private readonly SKPaint _fill = new() { IsAntialias = true, Color = SKColors.White };

    private readonly SKPaint _stroke = new()
    {
        IsAntialias = true,
        Color = SKColors.White,
        Style = SKPaintStyle.StrokeAndFill,
        StrokeJoin = SKStrokeJoin.Round,
        StrokeCap = SKStrokeCap.Round,
    };

    public Texture Texture { get; } = new(Side, Side, new byte[Side * Side * 4]);

    public bool TryReserve(int width, int height, out SKPointI place)
    {
        place = default;
        foreach (var shelf in _shelves)
        {
            if (shelf.Height >= height && shelf.Height <= height * 1.4f && shelf.Used + width <= Side)
            {
                place = new SKPointI(shelf.Used, shelf.Top);
                shelf.Used += width;
                return true;
            }
        }

        var top = _shelves.Count == 0 ? 0 : _shelves[^1].Top + _shelves[^1].Height;
        if (width > Side || top + height > Side)
        {
            return false;
        }

        _shelves.Add(new Shelf { Top = top, Height = height, Used = width });
        place = new SKPointI(0, top);
        return true;
    }

    /// <summary>Renders a letter. An outline is the letter's shape enlarged, drawn twice: in place and shifted down by the foot.</summary>
    public unsafe void Paint(SKPointI place, SKRectI box, SKPath letter, float outline, float foot)
    {
        fixed (byte* pixels = Texture.Pixels)
        {
            var info = new SKImageInfo(Side, Side, SKColorType.Rgba8888, SKAlphaType.Premul);
            using var surface = SKSurface.Create(info, (nint)pixels, info.RowBytes);
            Paint(surface.Canvas, place, box, letter, outline, foot);
        }

        Texture.MarkChanged(place.Y, place.Y + box.Height - 1);
    }

    private void Paint(SKCanvas canvas, SKPointI place, SKRectI box, SKPath letter, float outline, float foot)
    {
        canvas.ClipRect(SKRect.Create(place.X, place.Y, box.Width, box.Height));
        canvas.Translate(place.X - box.Left, place.Y - box.Top);
        if (outline > 0)
        {
            _stroke.StrokeWidth = outline * 2;
            using var grown = _stroke.GetFillPath(letter);
            canvas.DrawPath(grown, _fill);
            canvas.Translate(0, foot);
            canvas.DrawPath(grown, _fill);
        }
        else
        {
            canvas.DrawPath(letter, _fill);
        }
    }

    public void Wipe()
    {
        _shelves.Clear();
        Array.Clear(Texture.Pixels);
        Texture.MarkChanged(0, Side - 1);
    }

    private sealed class Shelf
    {
        public int Top { get; init; }

        public int Height { get; init; }

        public int Used { get; set; }
    }
}
