using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>
/// A list of any length that only has rows for its visible part. It is on the node of its <see cref="ScrollView"/>; the row to copy is in
/// the view's content, inactive.
/// </summary>
public sealed class LongList : Component
{
    /// <summary>Between two rows, which have the height of the copied one.</summary>
    public float m_Spacing;

    /// <summary>Additional rows above the view.</summary>
    public int m_Pre = 1;

    /// <summary>Rows only fade in when the list opens, not when it scrolls.</summary>
    public bool m_FadesOnce;

    /// <summary>The distance of each item from the top; the last entry is the height of the whole list.</summary>
    private float[] _tops = [0];
    private object? _source;
    private object? _rows;
    private Action _update = () => { };

    private ScrollView View => Node.Get<ScrollView>();

    /// <summary>Both pivots are at the top, so this is the content's position.</summary>
    private float Scrolled => View.Content.LocalPosition.Y;

    /// <summary>The row to copy, for measuring items of different heights.</summary>
    public TRow Model<TRow>()
        where TRow : Component => Source<TRow>().Model;

    /// <summary>Shows these items, and keeps the scroll position if possible.</summary>
    /// <param name="fill">Rows are reused, so this has to set everything a row shows.</param>
    /// <param name="height">The height of an item's row, if heights differ.</param>
    public void Fill<TRow, TItem>(IEnumerable<TItem> items, Action<TRow, TItem> fill, Func<TItem, float>? height = null)
        where TRow : Component
        where TItem : class
    {
        TItem[] shown = [.. items];
        _tops = new float[shown.Length + 1];
        var source = Source<TRow>();
        var smallest = float.MaxValue;
        for (var i = 0; i < shown.Length; i++)
        {
            var room = m_Spacing + (height is null ? source.Model.Node.Size.Y : height(shown[i]));
            _tops[i + 1] = _tops[i] + room;
            smallest = Math.Min(smallest, room);
        }

        SetContentHeight(_tops[^1]);
        var content = View.Content;
        _rows ??= new ScrollContent<TItem, TRow>(source.Make, Place) { FadesOnce = m_FadesOnce };
        var rows = (ScrollContent<TItem, TRow>)_rows;
        rows.SetUpdateIndex();
        _update = () =>
        {
            // One row is cut off at either end, and one is kept below.
            var seen = MathF.Ceiling(content.Parent!.Size.Y / smallest) + 2;
            rows.Setup((int)Math.Min(m_Pre + seen, shown.Length), m_Pre);
            rows.Update(fill, shown, IndexAt(Scrolled));
        };
        _update();
    }

    /// <summary>Index of the first item, after the very first, that begins within the view; of the last one if none does.</summary>
    public int GetTop() => Math.Clamp(IndexAt(Scrolled) + 1, 0, Math.Max(0, _tops.Length - 2));

    /// <summary>Scrolls an item to the view's upper edge, as far as the list allows.</summary>
    public void ScrollTo(int item)
    {
        View.VerticalPosition = PositionOf(item);
        _update();
    }

    /// <summary>
    /// Shows an item with some of the items before it. The first row is fully visible, unless the item would be cut off at the bottom.
    /// </summary>
    public void ScrollToSee(int item, int before)
    {
        var view = View.Content.Parent!.Size.Y;
        var top = Math.Clamp(item - before, 0, IndexAt(_tops[^1] - view));
        var end = _tops[Math.Min(item + 1, _tops.Length - 1)];
        ScrollTo(end - _tops[top] > view ? item : top);
    }

    /// <summary>The view's <see cref="ScrollView.VerticalPosition"/> with an item at its upper edge.</summary>
    public float PositionOf(int item)
    {
        var hidden = _tops[^1] - View.Content.Parent!.Size.Y;
        return hidden <= 0 ? 1 : 1 - Math.Clamp(_tops[item] / hidden, 0, 1);
    }

    protected override void OnStep() => _update();

    private ListRows<TRow> Source<TRow>()
        where TRow : Component => (ListRows<TRow>)(_source ??= new ListRows<TRow>(View.Content));

    private void SetContentHeight(float height)
    {
        var content = View.Content;
        if (content.Size.Y != height)
        {
            content.Size = content.Size with { Y = height };
            View.Settle();
        }
    }

    /// <summary>The item at a height.</summary>
    private int IndexAt(float y)
    {
        // The view stores its position as a fraction of the whole height, so that it is never exact.
        const float rounding = 0.5f;
        var next = Array.BinarySearch(_tops, y - rounding);
        return Math.Max(0, (next < 0 ? ~next : next) - 1);
    }

    /// <summary>In the middle of the item's space, or at its top if the row's pivot is at the top.</summary>
    private void Place(Component row, int item)
    {
        var room = _tops[item + 1] - _tops[item];
        row.Node.LocalPosition = row.Node.LocalPosition with { Y = -_tops[item] - (room * (1 - row.Node.Pivot.Y)) };
    }
}
