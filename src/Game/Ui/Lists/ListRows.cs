using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>
/// Where a list gets its rows from: copies of the one that stands in it, switched off, or else the template that is named like their class.
/// </summary>
internal sealed class ListRows<TRow>(Node content)
    where TRow : Component
{
    private readonly TRow _model = content.Children.Select(child => child.Get<TRow>()).FirstOrDefault(row => row is not null);

    /// <summary>A new row at the end of the list, inactive.</summary>
    public TRow Make()
    {
        if (_model is not null)
        {
            return _model.Node.Copy(content).Get<TRow>();
        }

        var row = Util.Create<TRow>(content);
        row.Node.Active = false;
        return row;
    }
}
