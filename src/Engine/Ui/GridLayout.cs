using System.Numerics;

namespace Quillmoor.Engine;

/// <summary>Arranges children from left to right in rows of equal cells; the last row starts at the left.</summary>
public sealed class GridLayout : Layout
{
    public int Columns { get; set; } = 3;

    public override Vector2 PreferredSize
    {
        get
        {
            var count = Node.Children.Count(child => child.Active);
            var rows = (count + Columns - 1) / Columns;
            return Room(new Vector2(Columns, rows)) + (2 * Padding);
        }
    }

    protected override void Place()
    {
        var cell = Cell;
        var corner = new Vector2(Node.RectMin.X + ((Node.Size.X - Room(new Vector2(Columns, 0)).X) / 2), Node.RectMin.Y + Node.Size.Y - Padding.Y);
        foreach (var (number, child) in Node.Children.Where(child => child.Active).Index())
        {
            var size = SizeOf(child);
            var step = new Vector2(number % Columns, -(number / Columns)) * (cell + new Vector2(Spacing));
            Put(child, corner + step + ((cell - size) / 2) - new Vector2(0, cell.Y), size);
        }
    }

    /// <summary>The size of the largest child.</summary>
    private Vector2 Cell => Node.Children.Where(child => child.Active).Select(SizeOf).Aggregate(Vector2.Zero, Vector2.Max);

    private Vector2 Room(Vector2 cells) => Vector2.Max(Vector2.Zero, (cells * (Cell + new Vector2(Spacing))) - new Vector2(Spacing));
}
