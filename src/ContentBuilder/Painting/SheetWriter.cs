using System.Security.Cryptography;
using Quillmoor.Engine;
using SkiaSharp;

namespace Quillmoor.ContentBuilder;

/// <summary>Collects painted sprites, packs them into one picture and writes it with its description.</summary>
public sealed class SheetWriter(float pixelsPerUnit)
{
    private const int Gap = 6;

    private readonly List<(string Name, int Picture, SheetBorder Border)> _sprites = [];
    private readonly List<SKBitmap> _pictures = [];
    private readonly Dictionary<string, int> _known = [];

    /// <summary>Pixels of the picture per pixel of the reference screen.</summary>
    private readonly float _scale = pixelsPerUnit / 100;

    /// <param name="border">Left, top, right and bottom in pixels of the reference screen, or empty.</param>
    public void Add(string name, SKBitmap picture, float[] border)
    {
        var rims = border.Length == 4 ? border.Select(b => (int)MathF.Round(b * _scale)).ToArray() : [0, 0, 0, 0];
        _sprites.Add((name, Keep(picture), new SheetBorder(rims[0], rims[1], rims[2], rims[3])));
    }

    /// <param name="path">Path of the PNG; the description is written next to it.</param>
    public void Save(string path)
    {
        var places = RowPacker.Place(_pictures.Select(p => new SKSizeI(p.Width, p.Height)).ToArray(), Gap, out var whole);
        using var sheet = new SKBitmap(whole.Width, whole.Height);
        using (var canvas = new SKCanvas(sheet))
        {
            for (var i = 0; i < _pictures.Count; i++)
            {
                DrawWithRim(canvas, _pictures[i], places[i]);
            }
        }

        PngFile.Write(sheet, path, colorStep: 1);
        var entries = _sprites.Select(s =>
        {
            var (picture, place) = (_pictures[s.Picture], places[s.Picture]);
            return new SheetEntry(s.Name, place.X, place.Y, picture.Width, picture.Height,
                picture.Width / 2f, picture.Height / 2f, picture.Width, picture.Height, s.Border);
        });
        File.WriteAllText(Path.ChangeExtension(path, ".sheet"), new SheetDescription(pixelsPerUnit, entries.ToArray()).ToString());
    }

    /// <summary>Stores identical pictures only once, however many names they have.</summary>
    private int Keep(SKBitmap picture)
    {
        var mark = $"{picture.Width} {Convert.ToHexString(MD5.HashData(picture.GetPixelSpan()))}";
        if (_known.TryGetValue(mark, out var index))
        {
            picture.Dispose();
            return index;
        }

        _pictures.Add(picture);
        _known.Add(mark, _pictures.Count - 1);
        return _pictures.Count - 1;
    }

    /// <summary>Repeats the outermost pixels around the sprite; otherwise its edges would fade when it is drawn between pixels.</summary>
    private static void DrawWithRim(SKCanvas canvas, SKBitmap picture, SKPointI place)
    {
        using var replace = new SKPaint { BlendMode = SKBlendMode.Src };
        foreach (var (x, y) in new[] { (-2, 0), (2, 0), (0, -2), (0, 2), (-1, 0), (1, 0), (0, -1), (0, 1), (0, 0) })
        {
            canvas.DrawBitmap(picture, place.X + x, place.Y + y, SKSamplingOptions.Default, replace);
        }
    }
}
