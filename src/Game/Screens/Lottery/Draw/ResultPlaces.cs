using System.Numerics;

namespace Quillmoor.Game;

/// <summary>Final positions for the units of a draw: the best one is the largest, with the next two beside it.</summary>
public static class ResultPlaces
{
    private const int InRow = 4;

    /// <summary>Leaves space beside each icon for the number of copies.</summary>
    private const float LeftOfCount = 12;

    /// <summary>In larger draws, the best three are above all others.</summary>
    private static readonly (Vector2 Place, float Size)[] Best = [(new(0, 366), 1.55f), (new(-256, 330), 1.05f), (new(240, 330), 1.05f)];

    public static IReadOnlyList<(Vector2 Place, float Size)> For(int units) => units switch
    {
        1 => [(new Vector2(0, 160), 2.4f)],
        2 or 3 => Line(units, y: 160, step: 236, size: 1.45f),
        4 => Line(units, y: 160, step: 182, size: 1.12f),
        _ =>
        [
            .. Best,
            .. Enumerable.Range(0, units - Best.Length).Chunk(InRow)
                .SelectMany((row, number) => Line(row.Length, y: 64 - (number * 204), step: 176, size: 0.88f)),
        ],
    };

    /// <summary>Positions for items received instead of copies: small, below the units.</summary>
    public static IReadOnlyList<(Vector2 Place, float Size)> ForItems(int items) => Line(items, y: -338, step: 140, size: 0.72f);

    private static (Vector2 Place, float Size)[] Line(int count, float y, float step, float size) =>
        [.. Enumerable.Range(0, count).Select(i => (new Vector2(((i - ((count - 1) / 2f)) * step) - LeftOfCount, y), size))];
}
