using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>
/// A few rows that show a list of any length: a row that has left the view is filled with another item and reappears at the other end.
/// Items are compared by identity. <see cref="LongList"/> puts it on a screen.
/// </summary>
/// <param name="createAt">Creates an inactive row.</param>
/// <param name="placeAt">Moves a row to the place of the item with this index.</param>
public sealed class ScrollContent<TItem, TRow>(Func<TRow> createAt, Action<TRow, int> placeAt)
    where TItem : class
    where TRow : Component
{
    private readonly List<WorkData> _workDataBuffer = [];
    private int _rowsAbove;
    private bool _updateIndex;
    private int _ringPrePos = -1;

    /// <summary>Reused rows don't fade in again.</summary>
    public bool FadesOnce { get; set; }

    /// <param name="count">The number of rows; missing ones are created.</param>
    /// <param name="pre">How many of them are above the view.</param>
    public void Setup(int count, int pre)
    {
        _rowsAbove = pre;
        while (_workDataBuffer.Count < count)
        {
            _workDataBuffer.Add(new WorkData(createAt()));
        }
    }

    /// <summary>Call when items have changed: the next update places and fills all rows, including those that keep their item.</summary>
    public void SetUpdateIndex() => _updateIndex = true;

    /// <summary>Assigns rows to the items around the view. Does nothing while the list is unchanged.</summary>
    /// <param name="setupAt">Fills a row, which is already active and in its place.</param>
    /// <param name="top">Index of the item at the view's upper edge.</param>
    public void Update(Action<TRow, TItem> setupAt, IReadOnlyList<TItem> items, int top)
    {
        var start = Math.Clamp(top - _rowsAbove, 0, Math.Max(0, items.Count - _workDataBuffer.Count));
        var end = Math.Min(start + _workDataBuffer.Count, items.Count);

        // Rows fade in one after another, in the direction of scrolling.
        var isUpwards = start < _ringPrePos;
        _ringPrePos = start;
        if (!ClaimRows(items, start, end) || _updateIndex)
        {
            var fading = 0;
            for (var i = 0; i < end - start; i++)
            {
                var number = isUpwards ? end - 1 - i : start + i;
                ShowRow(setupAt, items[number], number, ref fading);
            }
        }

        _updateIndex = false;
        foreach (var row in _workDataBuffer)
        {
            if (!row.m_Check && row.m_Work is not null)
            {
                row.m_Work = null;
                row.m_Content.Node.Active = false;
            }
        }
    }

    /// <summary>Marks the rows whose items are still visible; true when no item lacks a row.</summary>
    private bool ClaimRows(IReadOnlyList<TItem> items, int start, int end)
    {
        foreach (var row in _workDataBuffer)
        {
            row.m_Check = false;
        }

        var hasAll = true;
        for (var i = start; i < end; i++)
        {
            var row = Find(items[i]);
            hasAll &= row is not null;
            if (row is not null)
            {
                row.m_Check = true;
            }
        }

        return hasAll;
    }

    private void ShowRow(Action<TRow, TItem> setupAt, TItem item, int number, ref int fading)
    {
        if (Find(item) is { } bound)
        {
            if (_updateIndex)
            {
                placeAt(bound.m_Content, number);
                setupAt(bound.m_Content, item);
            }

            return;
        }

        var row = _workDataBuffer.First(free => !free.m_Check);
        (row.m_Check, row.m_Work) = (true, item);
        placeAt(row.m_Content, number);
        row.m_Content.Node.Active = true;
        setupAt(row.m_Content, item);
        var fade = row.m_Content.Node.GetOrAdd<PresetAnimCanvasGroup>();
        if (FadesOnce)
        {
            fade.PlayFadeIn_One(fading++);
        }
        else
        {
            fade.PlayFadeIn(fading++);
        }
    }

    private WorkData? Find(TItem item)
    {
        foreach (var row in _workDataBuffer)
        {
            if (ReferenceEquals(row.m_Work, item))
            {
                return row;
            }
        }

        return null;
    }

    /// <summary>A row, its item, and whether that item is still visible.</summary>
    private sealed class WorkData(TRow content)
    {
        public readonly TRow m_Content = content;
        public TItem? m_Work;
        public bool m_Check;
    }
}
