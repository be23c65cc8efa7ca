using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>Has a row for each of a few items; a layout places them. The row that is copied stands in the list, switched off.</summary>
public sealed class ShortList : Component
{
    /// <summary>Holds the rows.</summary>
    public Node m_Content;

    private readonly List<Component> _rows = [];
    private object _source;

    /// <summary>
    /// Shows these items from now on, and returns their rows. Rows are used again, so filling one sets all that it shows.
    /// </summary>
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
