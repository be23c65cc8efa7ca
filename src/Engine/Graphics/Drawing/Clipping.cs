using System.Numerics;

namespace Quillmoor.Engine;

/// <summary>Clips convex shapes on the CPU, so that clipping needs no extra draw calls.</summary>
internal static class Clipping
{
    /// <summary>Clips a shape to a box. Returns the new number of corners, at most four more.</summary>
    public static int Cut(ReadOnlySpan<Corner> shape, Span<Corner> result, Box box)
    {
        Span<Corner> spare = stackalloc Corner[result.Length];
        var count = CutAt(shape, spare, Vector2.UnitX, box.Min.X);
        count = CutAt(spare[..count], result, -Vector2.UnitX, -box.Max.X);
        count = CutAt(result[..count], spare, Vector2.UnitY, box.Min.Y);
        return CutAt(spare[..count], result, -Vector2.UnitY, -box.Max.Y);
    }

    /// <summary>Keeps the part at least this far along a direction. Returns the new number of corners, at most one more.</summary>
    public static int CutAt(ReadOnlySpan<Corner> from, Span<Corner> to, Vector2 direction, float limit)
    {
        var count = 0;
        for (var i = 0; i < from.Length; i++)
        {
            ref readonly var a = ref from[i];
            ref readonly var b = ref from[i + 1 < from.Length ? i + 1 : 0];
            var inA = Vector2.Dot(a.Place, direction) - limit;
            var inB = Vector2.Dot(b.Place, direction) - limit;
            if (inA >= 0)
            {
                to[count++] = a;
            }

            if ((inA > 0 && inB < 0) || (inA < 0 && inB > 0))
            {
                to[count++] = Corner.Between(a, b, inA / (inA - inB));
            }
        }

        return count;
    }
}
