using System.Numerics;

namespace Quillmoor.ContentBuilder;

/// <summary>
/// The distance of every point from the edge of the nearest road, negative on the road. Measured on a coarse grid and interpolated, because
/// it is needed for about a million pixels.
/// </summary>
public sealed class RoadMap
{
    private const int Cell = 8;
    private const int Columns = 120;
    private const int Rows = 290;

    /// <summary>Far from all roads, where the exact distance doesn't matter.</summary>
    private const float Far = 60;

    private readonly float[] _distances = new float[Columns * Rows];

    public RoadMap(IReadOnlyCollection<(Vector2[] Points, float Half)> roads) => Parallel.For(0, Rows, row =>
    {
        for (var column = 0; column < Columns; column++)
        {
            var (x, y) = ((column - Columns / 2) * Cell, (row - Rows / 2) * Cell);
            var nearest = Far;
            foreach (var (points, half) in roads)
            {
                for (var i = 0; i + 1 < points.Length; i++)
                {
                    nearest = MathF.Min(nearest,
                        Curves.DistanceToLine(x, y, points[i].X, points[i].Y, points[i + 1].X, points[i + 1].Y) - half);
                }
            }

            _distances[row * Columns + column] = nearest;
        }
    });

    public float At(float x, float y)
    {
        var (across, down) = (x / Cell + Columns / 2, y / Cell + Rows / 2);
        var (column, row) = ((int)across, (int)down);
        if (across < 0 || down < 0 || column >= Columns - 1 || row >= Rows - 1)
        {
            return Far;
        }

        var corner = row * Columns + column;
        return Curves.Mix(
            Curves.Mix(_distances[corner], _distances[corner + 1], across - column),
            Curves.Mix(_distances[corner + Columns], _distances[corner + Columns + 1], across - column),
            down - row);
    }
}
