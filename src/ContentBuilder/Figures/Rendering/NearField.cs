/*
 * Finds how far each sample lies from the nearest marked one, from which ModelPainter gets the
 * width and soft edge of its ink lines. Measure first sweeps each row, then combines the rows
 * within reach; squared horizontal and vertical parts add up, so distances within reach are exact.
 * The row buffer is reused, so an instance can serve only one call at a time.
 */
using System.Numerics;

namespace Quillmoor.ContentBuilder;

/// <summary>Distances from marked samples, measured only as far as an ink line is wide.</summary>
public sealed class NearField
{
    private float[] _along = [];

    /// <summary>Writes the squared distance from the nearest marked sample; samples out of reach get a larger number.</summary>
    public void Measure(ReadOnlySpan<bool> marked, int width, int height, float farthest, Span<float> squared)
    {
        var reach = (int)MathF.Ceiling(farthest);
        // Stands for "nothing within reach" and caps the results: with farthest 2.5, reach is 3
        // and far is 16, well above the 6.25 that ModelPainter compares with.
        float far = (reach + 1) * (reach + 1);
        if (_along.Length < width * height)
        {
            _along = new float[width * height];
        }

        for (var y = 0; y < height; y++)
        {
            MeasureRow(marked.Slice(y * width, width), reach, _along.AsSpan(y * width, width));
        }

        // Reads rows below y too, so the row pass must be complete. A mark 2 to the right and 1
        // down gives 4 + 1 = 5.
        var lanes = Vector<float>.Count;
        for (var y = 0; y < height; y++)
        {
            int top = Math.Max(0, y - reach), bottom = Math.Min(height - 1, y + reach);
            var x = 0;
            for (; x <= width - lanes; x += lanes)
            {
                var least = new Vector<float>(far);
                for (var row = top; row <= bottom; row++)
                {
                    var step = new Vector<float>((row - y) * (row - y));
                    least = Vector.Min(least, new Vector<float>(_along, row * width + x) + step);
                }

                least.CopyTo(squared[(y * width + x)..]);
            }

            // The last columns, where a whole vector would run into the next row.
            for (; x < width; x++)
            {
                var least = far;
                for (var row = top; row <= bottom; row++)
                {
                    least = MathF.Min(least, _along[row * width + x] + (row - y) * (row - y));
                }

                squared[y * width + x] = least;
            }
        }
    }

    private static void MeasureRow(ReadOnlySpan<bool> marked, int reach, Span<float> distances)
    {
        var steps = reach + 1;
        for (var x = 0; x < marked.Length; x++)
        {
            steps = marked[x] ? 0 : Math.Min(steps + 1, reach + 1);
            distances[x] = steps * steps;
        }

        // The first sweep knows only marks to the left; this one adds those to the right.
        steps = reach + 1;
        for (var x = marked.Length - 1; x >= 0; x--)
        {
            steps = marked[x] ? 0 : Math.Min(steps + 1, reach + 1);
            distances[x] = MathF.Min(distances[x], steps * steps);
        }
    }
}
