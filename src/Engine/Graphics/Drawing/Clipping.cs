namespace Quillmoor.Engine;

/// <summary>Cuts convex shapes on the processor, so that a clip costs no call of its own.</summary>
internal static class Clipping
{
    /// <summary>Cuts a shape at the four sides of a box. Both spans need room for four corners more than the shape has.</summary>
    public static Span<Corner> Cut(Span<Corner> shape, int count, Span<Corner> spare, Box box)
    {
        var cut = CutSide(shape[..count], spare, static c => c.Place.X, box.Min.X, 1);
        var back = CutSide(spare[..cut], shape, static c => c.Place.X, box.Max.X, -1);
        cut = CutSide(shape[..back], spare, static c => c.Place.Y, box.Min.Y, 1);
        back = CutSide(spare[..cut], shape, static c => c.Place.Y, box.Max.Y, -1);
        return shape[..back];
    }

    /// <param name="sign">1 keeps what lies above the limit, -1 what lies below.</param>
    private static int CutSide(ReadOnlySpan<Corner> from, Span<Corner> to, Func<Corner, float> along, float limit, int sign)
    {
        var count = 0;
        for (var i = 0; i < from.Length; i++)
        {
            ref readonly var a = ref from[i];
            ref readonly var b = ref from[(i + 1) % from.Length];
            var inA = (along(a) - limit) * sign;
            var inB = (along(b) - limit) * sign;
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
