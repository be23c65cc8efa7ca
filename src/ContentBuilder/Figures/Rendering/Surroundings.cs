/*
 * Averages the depth in a square around every sample, from which ModelPainter.Shade derives how
 * deep a point lies in a corner. SumRow first sums along each row, then Measure slides a window of
 * those row sums down the picture. Each step adds what enters and subtracts what leaves, so the
 * work per sample doesn't grow with the radius. Empty samples are left out of both sums and
 * counts, as their huge negative depth would swamp the average.
 */
namespace Quillmoor.ContentBuilder;

/// <summary>The average depth around every sample. Samples behind it are in a corner and get darker.</summary>
public sealed class Surroundings
{
    private float[] _rowSums = [];
    private float[] _rowCounts = [];
    private float[] _sums = [];
    private float[] _counts = [];

    public float[] Average { get; private set; } = [];

    public void Measure(SampleGrid grid, int radius)
    {
        int width = grid.Width, height = grid.Height;
        if (_rowSums.Length < width * height)
        {
            _rowSums = new float[width * height];
            _rowCounts = new float[width * height];
            Average = new float[width * height];
        }

        for (var y = 0; y < height; y++)
        {
            SumRow(grid.Depth.AsSpan(y * width, width), _rowSums.AsSpan(y * width, width), _rowCounts.AsSpan(y * width, width), radius);
        }

        _sums = _sums.Length < width ? new float[width] : _sums;
        _counts = _counts.Length < width ? new float[width] : _counts;
        // The previous call leaves its last window in here.
        Array.Clear(_sums);
        Array.Clear(_counts);
        // Starts above the picture to fill the window before row 0 is written. With radius 2, row
        // 0 averages rows 0 to 2; at row 3, row 5 enters and row 0 leaves.
        for (var y = -radius; y < height; y++)
        {
            Add(y + radius, 1);
            Add(y - radius - 1, -1);
            for (var x = 0; y >= 0 && x < width; x++)
            {
                // The minimum of 1 avoids dividing by zero where the window is empty; the average
                // is 0 there.
                Average[y * width + x] = _sums[x] / MathF.Max(_counts[x], 1);
            }
        }

        void Add(int row, int sign)
        {
            if (row < 0 || row >= height)
            {
                return;
            }

            for (var x = 0; x < width; x++)
            {
                _sums[x] += sign * _rowSums[row * width + x];
                _counts[x] += sign * _rowCounts[row * width + x];
            }
        }
    }

    private static void SumRow(ReadOnlySpan<float> depth, Span<float> sums, Span<float> counts, int radius)
    {
        float sum = 0, count = 0;
        for (var x = -radius; x < depth.Length; x++)
        {
            var enters = x + radius;
            if (enters < depth.Length && depth[enters] > SampleGrid.Nothing)
            {
                sum += depth[enters];
                count++;
            }

            // Tested exactly like the entering sample, so that only what was added is taken out
            // again.
            var leaves = x - radius - 1;
            if (leaves >= 0 && depth[leaves] > SampleGrid.Nothing)
            {
                sum -= depth[leaves];
                count--;
            }

            if (x >= 0)
            {
                sums[x] = sum;
                counts[x] = count;
            }
        }
    }
}
