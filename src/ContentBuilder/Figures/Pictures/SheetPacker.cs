using System.Runtime.InteropServices;
using Quillmoor.Engine;
using SkiaSharp;

namespace Quillmoor.ContentBuilder;

/// <summary>Trims frames of one size and packs them in rows into a roughly square sheet.</summary>
public static class SheetPacker
{
    private const int Gap = 2;

    /// <summary>Packs frames into one sheet, writes it under each name and disposes the frames.</summary>
    public static void Write(IReadOnlyList<SKBitmap> frames, float pixelsPerUnit, string folder, IEnumerable<string> names)
    {
        var sheet = Pack(frames, pixelsPerUnit);
        using var picture = sheet.Picture;
        foreach (var name in names)
        {
            sheet.Write(folder, name);
        }

        foreach (var frame in frames)
        {
            frame.Dispose();
        }
    }

    /// <summary>Every frame's pivot is the centre of the untrimmed frame.</summary>
    public static PackedSheet Pack(IReadOnlyList<SKBitmap> frames, float pixelsPerUnit)
    {
        var trimmed = frames.Select(Filled).ToArray();
        var places = RowPacker.Place(trimmed.Select(r => r.Size).ToArray(), Gap, out var whole);
        var picture = new SKBitmap(whole.Width, whole.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        var entries = new SheetEntry[frames.Count];
        for (var i = 0; i < frames.Count; i++)
        {
            var (frame, part, place) = (frames[i], trimmed[i], places[i]);
            Copy(frame, part, picture, place);
            entries[i] = new SheetEntry($"{i:D2}", place.X, place.Y, part.Width, part.Height,
                frame.Width / 2f - part.Left, part.Bottom - frame.Height / 2f, frame.Width, frame.Height);
        }

        return new PackedSheet(picture, new SheetDescription(pixelsPerUnit, entries));
    }

    /// <summary>The smallest rectangle that contains all visible pixels.</summary>
    private static SKRectI Filled(SKBitmap picture)
    {
        var pixels = MemoryMarshal.Cast<byte, uint>(picture.GetPixelSpan());
        int left = picture.Width, top = picture.Height, right = 0, bottom = 0;
        for (var y = 0; y < picture.Height; y++)
        {
            var row = pixels.Slice(y * picture.Width, picture.Width);
            var first = row.IndexOfAnyExcept(0u);
            if (first >= 0)
            {
                (left, right) = (Math.Min(left, first), Math.Max(right, row.LastIndexOfAnyExcept(0u) + 1));
                (top, bottom) = (Math.Min(top, y), y + 1);
            }
        }

        return right == 0 ? new SKRectI(0, 0, 1, 1) : new SKRectI(left, top, right, bottom);
    }

    private static void Copy(SKBitmap from, SKRectI part, SKBitmap to, SKPointI place)
    {
        var source = from.GetPixelSpan();
        var target = to.GetPixelSpan();
        for (var row = 0; row < part.Height; row++)
        {
            source.Slice(((part.Top + row) * from.Width + part.Left) * 4, part.Width * 4)
                .CopyTo(target[(((place.Y + row) * to.Width + place.X) * 4)..]);
        }
    }
}

/// <summary>A picture with many frames, and the description of their positions.</summary>
public sealed record PackedSheet(SKBitmap Picture, SheetDescription Description)
{
    /// <summary>Writes NAME.png and NAME.sheet; the frames are called NAME_00 and so on.</summary>
    public void Write(string folder, string name)
    {
        PalettePng.Write(Picture, Path.Combine(folder, name + ".png"));
        var named = Description with { Entries = Description.Entries.Select(e => e with { Name = $"{name}_{e.Name}" }).ToArray() };
        File.WriteAllText(Path.Combine(folder, name + ".sheet"), named.ToString());
    }
}
