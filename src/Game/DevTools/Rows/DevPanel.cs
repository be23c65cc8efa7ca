using Quillmoor.Engine;
using Quillmoor.Records;

namespace Quillmoor.Game;

/// <summary>A page of a developers' panel.</summary>
/// <param name="Rows">Asked again whenever something was changed.</param>
public sealed record DevPage(string Name, Func<IEnumerable<DevRow>> Rows);

/// <summary>Lines in which developers read and change how things stand, on one page or several.</summary>
public sealed class DevPanel : Component
{
    public LongList m_Rows;

    private IReadOnlyList<DevPage> _pages;
    private bool _wasEditing;

    public int Page { get; private set; }

    /// <summary>Somebody writes in a line, and would lose what is half written.</summary>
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

    /// <summary>Other lines may be due for what was written.</summary>
    protected override void OnStep()
    {
        var isEditing = IsEditing;
        if (_wasEditing && !isEditing)
        {
            Refresh();
        }

        _wasEditing = isEditing;
    }

    /// <summary>Asks the page for its lines again.</summary>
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
