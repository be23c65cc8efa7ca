using SkiaSharp;

namespace Quillmoor.ContentBuilder;

/// <summary>Shortcuts for drawing flat shapes. A drawing call disposes the paint it is given.</summary>
public static class Drawing
{
    public static SKPaint Fill(SKColor color, float blur = 0) => new()
    {
        IsAntialias = true,
        Color = color,
        MaskFilter = blur > 0 ? SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur) : null,
    };

    public static SKPaint Line(SKColor color, float width, float blur = 0)
    {
        var paint = Fill(color, blur);
        paint.Style = SKPaintStyle.Stroke;
        paint.StrokeWidth = width;
        paint.StrokeCap = SKStrokeCap.Round;
        paint.StrokeJoin = SKStrokeJoin.Round;
        return paint;
    }

    /// <summary>A gradient from top to bottom.</summary>
    public static SKPaint Vertical(float top, float bottom, params SKColor[] colors) => Shaded(
        SKShader.CreateLinearGradient(new SKPoint(0, top), new SKPoint(0, bottom), colors, SKShaderTileMode.Clamp));

    /// <summary>A gradient from a centre outwards.</summary>
    public static SKPaint Radial(float x, float y, float radius, params SKColor[] colors) => Shaded(
        SKShader.CreateRadialGradient(new SKPoint(x, y), radius, colors, SKShaderTileMode.Clamp));

    public static void Box(this SKCanvas canvas, SKRect area, float radius, SKPaint paint)
    {
        using (paint)
        {
            canvas.DrawRoundRect(area, Math.Max(0, radius), Math.Max(0, radius), paint);
        }
    }

    public static void Shape(this SKCanvas canvas, SKPath path, SKPaint paint)
    {
        using (paint)
        {
            canvas.DrawPath(path, paint);
        }
    }

    public static void Shape(this SKCanvas canvas, SKPathBuilder outline, SKPaint paint)
    {
        using var path = outline.Snapshot();
        canvas.Shape(path, paint);
    }

    public static void Dot(this SKCanvas canvas, float x, float y, float radius, SKPaint paint) => canvas.Oval(x, y, radius, radius, paint);

    public static void Oval(this SKCanvas canvas, float x, float y, float radiusX, float radiusY, SKPaint paint)
    {
        using (paint)
        {
            canvas.DrawOval(x, y, radiusX, radiusY, paint);
        }
    }

    public static void Stroke(this SKCanvas canvas, float x1, float y1, float x2, float y2, SKPaint paint)
    {
        using (paint)
        {
            canvas.DrawLine(x1, y1, x2, y2, paint);
        }
    }

    /// <summary>Draws a picture upright. One that was painted in this size lands on whole pixels; between them its lines would blur.</summary>
    public static void Picture(this SKCanvas canvas, SKImage picture, SKRect place)
    {
        var exact = canvas.TotalMatrix.MapRect(place);
        var whole = SKRectI.Floor(new SKRect(exact.Left + .5f, exact.Top + .5f, exact.Right + .5f, exact.Bottom + .5f));
        canvas.Save();
        canvas.ResetMatrix();
        canvas.DrawImage(picture, whole.Size == picture.Info.Size ? whole : exact, new SKSamplingOptions(SKFilterMode.Linear));
        canvas.Restore();
    }

    /// <summary>Draws clipped to a rounded box.</summary>
    public static void Within(this SKCanvas canvas, SKRect area, float radius, Action draw)
    {
        canvas.Save();
        using (var outline = new SKRoundRect(area, Math.Max(0, radius)))
        {
            canvas.ClipRoundRect(outline, antialias: true);
        }

        draw();
        canvas.Restore();
    }

    /// <summary>Draws around a new origin, rotated by degrees and scaled.</summary>
    public static void At(this SKCanvas canvas, float x, float y, Action draw, float turn = 0, float scaleX = 1, float scaleY = 1)
    {
        canvas.Save();
        canvas.Translate(x, y);
        canvas.RotateDegrees(turn);
        canvas.Scale(scaleX, scaleY);
        draw();
        canvas.Restore();
    }

    public static SKRect Grow(this SKRect area, float by) => area.Grow(by, by, by, by);

    public static SKRect Grow(this SKRect area, float left, float top, float right, float bottom) =>
        new(area.Left - left, area.Top - top, area.Right + right, area.Bottom + bottom);

    /// <summary>A closed outline through points given as x, y, x, y …</summary>
    public static SKPath Polygon(params float[] coordinates)
    {
        using var outline = new SKPathBuilder();
        outline.AddPoly(coordinates.Chunk(2).Select(point => new SKPoint(point[0], point[1])).ToArray());
        return outline.Detach();
    }

    /// <summary>A star or rosette with its first point straight up.</summary>
    public static SKPath Star(float x, float y, int points, float outer, float inner, float turn = 0)
    {
        var corners = new float[points * 4];
        for (var i = 0; i < points * 2; i++)
        {
            var (sin, cos) = MathF.SinCos(turn + i * MathF.PI / points);
            var radius = i % 2 == 0 ? outer : inner;
            corners[i * 2] = x + sin * radius;
            corners[i * 2 + 1] = y - cos * radius;
        }

        return Polygon(corners);
    }

    private static SKPaint Shaded(SKShader shader) => new() { IsAntialias = true, Shader = shader };
}
