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
    private readonly List<WorkData> m_WorkDataBuff = [];
    private int m_Pre;
    private bool m_UpdateIndex;
    private int m_RingPrePos = -1;

    /// <summary>Rows that have come in once don't fade in again for another item.</summary>
    public bool FadesOnce { get; set; }

    /// <param name="count">How many rows there are to be; those that are missing are made.</param>
    /// <param name="pre">How many of them wait above the view.</param>
    public void Setup(int count, int pre)
    {
        m_Pre = pre;
        while (m_WorkDataBuff.Count < count)
        {
            m_WorkDataBuff.Add(new WorkData(createAt()));
        }
    }

    /// <summary>Items have changed: the next pass places and fills every row anew, also those that keep their item.</summary>
    public void SetUpdateIndex() => m_UpdateIndex = true;

    /// <summary>Gives rows to the items around the view. Where nothing has moved, nothing is filled.</summary>
    /// <param name="setupAt">Fills a row, which is active and in its place by then.</param>
    /// <param name="top">Number of the item at the view's upper edge.</param>
    public void Update(Action<TRow, TItem> setupAt, IReadOnlyList<TItem> items, int top)
    {
        var start = Math.Clamp(top - m_Pre, 0, Math.Max(0, items.Count - m_WorkDataBuff.Count));
        var end = Math.Min(start + m_WorkDataBuff.Count, items.Count);

        // Rows fade in one after the other from where the player comes.
        var isUpwards = start < m_RingPrePos;
        m_RingPrePos = start;
        if (!Check_Test(items, start, end) || m_UpdateIndex)
        {
            var fading = 0;
            for (var i = 0; i < end - start; i++)
            {
                var number = isUpwards ? end - 1 - i : start + i;
                Check_Request(setupAt, items[number], number, ref fading);
            }
        }

        m_UpdateIndex = false;
        foreach (var row in m_WorkDataBuff)
        {
            if (!row.m_Check && row.m_Work is not null)
            {
                row.m_Work = null;
                row.m_Content.Node.Active = false;
            }
        }
    }

    /// <summary>Claims the rows whose items are still wanted; true when no item lacks one.</summary>
    private bool Check_Test(IReadOnlyList<TItem> items, int start, int end)
    {
        foreach (var row in m_WorkDataBuff)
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

    private void Check_Request(Action<TRow, TItem> setupAt, TItem item, int number, ref int fading)
    {
        if (Find(item) is { } bound)
        {
            if (m_UpdateIndex)
            {
                placeAt(bound.m_Content, number);
                setupAt(bound.m_Content, item);
            }

            return;
        }

        var row = m_WorkDataBuff.Find(free => !free.m_Check);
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
        foreach (var row in m_WorkDataBuff)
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
