using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>
/// The few rows that show a list of any length: what has left the view is filled with another item and comes back at the other end. Items
/// are told apart by identity. <see cref="LongList"/> puts it on a screen.
/// </summary>
/// <param name="createAt">Makes a row, inactive.</param>
/// <param name="placeAt">Puts a row where the item of this number belongs.</param>
public sealed class ScrollContent<TItem, TRow>(Func<TRow> createAt, Action<TRow, int> placeAt)
    where TItem : class
    where TRow : Component
{
    private readonly List<WorkData> _workDataBuffer = [];
    private int _rowsAbove;
    private bool _updateIndex;
    private int _ringPrePos = -1;

    /// <summary>Rows that have come in once don't fade in again for another item.</summary>
    public bool FadesOnce { get; set; }

    /// <param name="count">How many rows there are to be; those that are missing are made.</param>
    /// <param name="pre">How many of them wait above the view.</param>
    public void Setup(int count, int pre)
    {
        _rowsAbove = pre;
        while (_workDataBuffer.Count < count)
        {
            _workDataBuffer.Add(new WorkData(createAt()));
        }
    }

    /// <summary>Items have changed: the next pass places and fills every row anew, also those that keep their item.</summary>
    public void SetUpdateIndex() => _updateIndex = true;

    /// <summary>Gives rows to the items around the view. Where nothing has moved, nothing is filled.</summary>
    /// <param name="setupAt">Fills a row, which is active and in its place by then.</param>
    /// <param name="top">Number of the item at the view's upper edge.</param>
    public void Update(Action<TRow, TItem> setupAt, IReadOnlyList<TItem> items, int top)
    {
        var start = Math.Clamp(top - _rowsAbove, 0, Math.Max(0, items.Count - _workDataBuffer.Count));
        var end = Math.Min(start + _workDataBuffer.Count, items.Count);

        // Rows fade in one after the other from where the player comes.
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

    /// <summary>Claims the rows whose items are still wanted; true when no item lacks one.</summary>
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

        var row = _workDataBuffer.Find(free => !free.m_Check);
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

    private WorkData Find(TItem item)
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

    /// <summary>A row, the item that it shows, and whether that item is still wanted.</summary>
    private sealed class WorkData(TRow content)
    {
        public readonly TRow m_Content = content;
        public TItem m_Work;
        public bool m_Check;
    }
}
