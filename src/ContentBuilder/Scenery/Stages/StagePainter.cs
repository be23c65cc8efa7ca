using System.Numerics;
using SkiaSharp;
using static Quillmoor.ContentBuilder.Drawing;

namespace Quillmoor.ContentBuilder;

/// <summary>Paints a battlefield: the ground, its plants, the things on it and the light.</summary>
public sealed class StagePainter(StageRecipe stage, ThingBook things)
{
    /// <summary>Pixels of the reference screen per unit of a model.</summary>
    private const float ThingScale = 46;

    /// <summary>Width of the field's faded edge, in units.</summary>
    private const float EdgeWidth = .6f;

    /// <summary>The ground extends beyond the field as far as the camera sees when a battle opens.</summary>
    public static readonly Vector2 FieldSize = new(13, 22.4f);

    private readonly Lazy<Ground> _lazyGround = new(() => new Ground(stage));

    private Ground Ground => _lazyGround.Value;

    private IEnumerable<Standing> Things => stage.Lines.Where(l => l.Part == "thing").SelectMany(Places);

    /// <summary>A section around the centre of the field.</summary>
    public SKBitmap Paint(Vector2 size, float pixelsPerUnit) => Paint(size, pixelsPerUnit, _ => []);

    /// <summary>The field with everything that the camera sees around it; it fades out at its edges into the surroundings.</summary>
    public SKBitmap PaintField(Vector2 size, float pixelsPerUnit)
    {
        var picture = Paint(size, pixelsPerUnit);
        using var canvas = new SKCanvas(picture);
        foreach (var (width, height) in new[] { (EdgeWidth * pixelsPerUnit, 0f), (0f, EdgeWidth * pixelsPerUnit) })
        {
            FadeOut(canvas, new SKPoint(0, 0), new SKPoint(width, height));
            FadeOut(canvas, new SKPoint(picture.Width, picture.Height), new SKPoint(picture.Width - width, picture.Height - height));
        }

        return picture;
    }

    /// <summary>The area around the field in wide and tall windows: the same land, with woods that fade into shade.</summary>
    public SKBitmap PaintSurroundings(Vector2 size, float pixelsPerUnit) => Paint(size, pixelsPerUnit, Woods);

    private SKBitmap Paint(Vector2 size, float pixelsPerUnit, Func<SKRect, IEnumerable<Standing>> more)
    {
        var scale = pixelsPerUnit / 100;
        var area = SKRect.Create(-size.X * 50, -size.Y * 50, size.X * 100, size.Y * 100);
        var picture = PaintGround(area, scale);
        using var canvas = new SKCanvas(picture);
        canvas.Scale(scale);
        canvas.Translate(-area.Left, -area.Top);
        Grow(canvas);
        PlaceThings(canvas, scale, more(area));
        Light(canvas, area);
        return picture;
    }

    private static void FadeOut(SKCanvas canvas, SKPoint from, SKPoint to)
    {
        using var shader = SKShader.CreateLinearGradient(from, to, [SKColors.Transparent, SKColors.White], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader, BlendMode = SKBlendMode.DstIn };
        canvas.DrawPaint(paint);
    }

    /// <summary>More of the things at the field's edges, growing denser than there. Indoors they stand in rows.</summary>
    private IEnumerable<Standing> Woods(SKRect area)
    {
        const float width = 190;
        const float depth = 150;
        var scatter = Ground.IsIndoors ? 0 : .8f;
        var kinds = Things.Where(thing => MathF.Abs(thing.X) > 450).ToArray();
        var random = new Random(9);
        for (var y = area.Top; y < area.Bottom; y += depth)
        {
            for (var x = area.Left; x < area.Right; x += width)
            {
                var kind = kinds[random.Next(kinds.Length)];
                var place = kind with { X = x + (random.NextSingle() * width * scatter), Y = y + (random.NextSingle() * depth * scatter) };
                if ((MathF.Abs(place.X) > FieldSize.X * 50 || MathF.Abs(place.Y) > FieldSize.Y * 50) && Ground.IsGrass(place.X, place.Y))
                {
                    yield return place;
                }
            }
        }
    }

    private SKBitmap PaintGround(SKRect area, float scale)
    {
        var picture = new SKBitmap((int)(area.Width * scale), (int)(area.Height * scale), SKColorType.Rgba8888, SKAlphaType.Premul);
        var (width, height) = (picture.Width, picture.Height);
        var pixels = new byte[picture.ByteCount];
        var ground = Ground;

        // The edges of roads and banks are one point of the ground wide; a pixel of a smaller picture covers several points.
        var points = (int)MathF.Ceiling(1 / scale);
        Parallel.For(0, height, row =>
        {
            for (var column = 0; column < width; column++)
            {
                var sum = Vector3.Zero;
                for (var point = 0; point < points * points; point++)
                {
                    var x = column + point % points / (float)points;
                    var y = row + point / points / (float)points;
                    sum += Vector3.Clamp(ground.ColorAt(area.Left + x / scale, area.Top + y / scale), Vector3.Zero, Vector3.One);
                }

                var color = sum * (255f / (points * points));
                var pixel = (row * width + column) * 4;
                (pixels[pixel], pixels[pixel + 1], pixels[pixel + 2], pixels[pixel + 3]) =
                    ((byte)color.X, (byte)color.Y, (byte)color.Z, 255);
            }
        });
        pixels.CopyTo(picture.GetPixelSpan());
        return picture;
    }

    private void Grow(SKCanvas canvas)
    {
        var seed = 3;
        foreach (var line in stage.Lines.Where(l => l.Part is "tufts" or "heather"))
        {
            var random = new Random(seed++);
            var size = line.Number("plant-size", .95f);
            for (var i = 0; i < line.Number("count"); i++)
            {
                var (x, y) = ((random.NextSingle() - .5f) * 1300, (random.NextSingle() - .5f) * 2240);
                var isPatch = line.Part != "heather" || Noise.Cloudy(x / 130 + 40, y / 80) > .5f;
                if (isPatch && Ground.IsGrass(x, y))
                {
                    canvas.At(x, y, () => Plant(canvas, line.Part, random), 0, size, size);
                }
            }
        }
    }

    private static void Plant(SKCanvas canvas, string kind, Random random)
    {
        if (kind == "heather")
        {
            Meadow.HeatherBush(canvas, random);
        }
        else
        {
            Meadow.Tuft(canvas, random);
        }
    }

    private void PlaceThings(SKCanvas canvas, float scale, IEnumerable<Standing> more)
    {
        var standing = Things.Concat(more).OrderBy(t => t.IsFlat ? 0 : 1).ThenBy(t => t.Y).ToArray();
        foreach (var thing in standing)
        {
            var radius = thing.Shadow * ThingScale * thing.Size;
            canvas.Oval(thing.X + radius * .30f, thing.Y + radius * .06f, radius * 1.12f, radius * .62f,
                Fill(Palette.Ink.Fade(.16f), radius * .16f));
            canvas.Oval(thing.X + radius * .16f, thing.Y + radius * .04f, radius * .84f, radius * .45f,
                Fill(Palette.Ink.Fade(.28f), radius * .10f));
        }

        var pictures = standing.Select(t => (t.Kind, t.Size)).Distinct().ToDictionary(t => t, t => PaintThing(t.Kind, t.Size, scale));
        foreach (var thing in standing)
        {
            var picture = pictures[(thing.Kind, thing.Size)];
            var side = picture.Width / scale;
            canvas.Picture(picture, SKRect.Create(thing.X - side / 2, thing.Y - side * ThingBook.FootHeight, side, side));
        }

        foreach (var picture in pictures.Values)
        {
            picture.Dispose();
        }
    }

    private SKImage PaintThing(string kind, float size, float scale)
    {
        var pixelsPerUnit = size * ThingScale * scale;
        using var picture = things.Standing(kind, (int)(pixelsPerUnit * 4.2f), pixelsPerUnit, View.Field, 1.8f * scale,
            (_, usual) => usual);
        return SKImage.FromBitmap(picture);
    }

    /// <summary>"at" may list several places; "both" adds the same for the other side.</summary>
    private static IEnumerable<Standing> Places(RecipeLine line)
    {
        var (kind, size, shadow, isFlat) = (line.Word("kind"), line.Number("size", 1), line.Number("shadow", .5f), line.Has("flat"));
        foreach (var at in line.Points("at"))
        {
            yield return new Standing(kind, at.X * 100, at.Y * -100, size, shadow, isFlat);
            if (line.Has("both"))
            {
                yield return new Standing(kind, at.X * -100, at.Y * 100, size, shadow, isFlat);
            }
        }
    }

    /// <summary>Warm light from the upper left, and darker corners; mist is thickest in the distance.</summary>
    private void Light(SKCanvas canvas, SKRect area)
    {
        var light = stage.Line("light");
        var sun = SKColor.Parse(light.Word("color", "#FFF0B8"));
        var shade = SKColor.Parse(light.Word("shade", "#3A2140"));
        if (light.Has("tint"))
        {
            using var tint = Fill(SKColor.Parse(light.Word("tint")));
            tint.BlendMode = SKBlendMode.Multiply;
            canvas.DrawRect(area, tint);
        }

        canvas.Box(area, 0, Radial(-190, -420, 900, sun.Fade(light.Number("strength", .20f)), sun.Fade(0)));
        canvas.Box(area, 0, Radial(0, 0, 1250, shade.Fade(0), shade.Fade(0), shade.Fade(.5f)));
        if (light.Has("mist"))
        {
            var mist = SKColor.Parse(light.Word("mist"));
            var random = new Random(5);
            for (var i = 0; i < 26; i++)
            {
                var (x, y) = ((random.NextSingle() - .5f) * 1300, (random.NextSingle() - .5f) * 1500);
                canvas.Oval(x, y, 150 + random.NextSingle() * 160, 26 + random.NextSingle() * 26, Fill(mist.Fade(.10f), 16));
            }
        }
    }

    private readonly record struct Standing(string Kind, float X, float Y, float Size, float Shadow, bool IsFlat);
}
