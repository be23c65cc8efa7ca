using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A page of a developers' panel.</summary>
/// <param name="Rows">Called again after every change.</param>
public sealed record DevPage(string Name, Func<IEnumerable<DevRow>> Rows);

/// <summary>Lines in which developers read and change values, on one or several pages.</summary>
public sealed class DevPanel : Component
{
    public LongList m_Rows;

    private IReadOnlyList<DevPage> _pages;
    private bool _wasEditing;

    public int Page { get; private set; }

    /// <summary>Whether a line is being edited; its text would be lost.</summary>
    public bool IsEditing => m_Rows.Node.AllBelow<TextField>().Any(entry => entry.IsEditing);

    public void Show(params DevPage[] pages)
    {
        _pages = pages;
        Turn(0);
    }

    public void Turn(int page)
    {
        Page = page;
        Refresh();
        m_Rows.ScrollTo(0);
    }

    /// <summary>The edited value may require other lines.</summary>
    protected override void OnStep()
    {
        var isEditing = IsEditing;
        if (_wasEditing && !isEditing)
        {
            Refresh();
        }

        _wasEditing = isEditing;
    }

    /// <summary>Reloads the page's lines.</summary>
    public void Refresh()
    {
        var rows = _pages[Page].Rows();
        if (_pages.Count > 1)
        {
            rows = rows.Prepend(DevRow.Choice(RecordContext.Localized("ページ", "Page"), () => Page, Turn, [.. _pages.Select(page => page.Name)]));
        }

        m_Rows.Fill(rows, (DevRowView view, DevRow row) => view.Setup(row, Refresh));
    }
}
