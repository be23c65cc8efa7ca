using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>A list with one row per item, placed by a layout. The row to copy is in the list, inactive.</summary>
public sealed class ShortList : Component
{
    /// <summary>The parent of the rows.</summary>
    public Node m_Content;

    private readonly List<Component> _rows = [];
    private object? _source;

    /// <summary>Shows these items and returns their rows. Rows are reused, so filling one has to set everything it shows.</summary>
    public IReadOnlyList<TRow> Fill<TRow, TItem>(IEnumerable<TItem> items, Action<TRow, TItem> fill)
        where TRow : Component
    {
        var source = (ListRows<TRow>)(_source ??= new ListRows<TRow>(m_Content));
        var count = 0;
        foreach (var item in items)
        {
            if (count == _rows.Count)
            {
                _rows.Add(source.Make());
            }

            var row = (TRow)_rows[count++];
            row.Node.Active = true;
            fill(row, item);
        }

        foreach (var row in _rows.Skip(count))
        {
            row.Node.Active = false;
        }

        return [.. _rows.Take(count).Cast<TRow>()];
    }
}
