using SkiaSharp;

namespace Quillmoor.ContentBuilder;

/// <summary>Packs many small pictures into a large one, in rows from the tallest to the smallest, which wastes little space.</summary>
public static class RowPacker
{
    public static SKPointI[] Place(IReadOnlyList<SKSizeI> sizes, int gap, out SKSizeI whole)
    {
        var area = sizes.Sum(s => (long)(s.Width + gap) * (s.Height + gap));
        var width = Math.Max(sizes.Max(s => s.Width) + gap * 2, (int)Math.Sqrt(area * 1.1));
        var places = new SKPointI[sizes.Count];
        var (x, y, rowHeight) = (gap, gap, 0);
        foreach (var i in Enumerable.Range(0, sizes.Count).OrderByDescending(i => sizes[i].Height))
        {
            if (x + sizes[i].Width + gap > width)
            {
                (x, y, rowHeight) = (gap, y + rowHeight + gap, 0);
            }

            places[i] = new SKPointI(x, y);
            x += sizes[i].Width + gap;
            rowHeight = Math.Max(rowHeight, sizes[i].Height);
        }

        whole = new SKSizeI(width, y + rowHeight + gap);
        return places;
    }
}
