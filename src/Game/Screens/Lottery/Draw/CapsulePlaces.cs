using System.Numerics;

namespace Quillmoor.Game;

/// <summary>Positions for the capsules of a draw. The front row is the largest, with the last capsule in its middle.</summary>
public static class CapsulePlaces
{
    private const float Width = 700;
    private const float RowHeight = 205;
    private const float Widest = 242;

    public static IReadOnlyList<(Vector2 Place, float Size)> For(int count)
    {
        int[] rows = count switch
        {
            <= 4 => [count],
            10 => [3, 4, 3],
            11 => [4, 4, 3],
            _ => [count / 2, count - (count / 2)],
        };
        var places = new List<(Vector2 Place, float Size)>();
        for (var row = 0; row < rows.Length; row++)
        {
            var step = Math.Min(Width / rows[row], Widest);
            var size = 1 - (0.12f * (rows.Length - 1 - row));
            for (var i = 0; i < rows[row]; i++)
            {
                places.Add((new Vector2((i - ((rows[row] - 1) / 2f)) * step, (((rows.Length - 1) / 2f) - row) * RowHeight), size));
            }
        }

        var middle = places.Count - ((rows[^1] + 1) / 2);
        (places[middle], places[^1]) = (places[^1], places[middle]);
        return places;
    }
}
