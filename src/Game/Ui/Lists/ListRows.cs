using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>The rows of a list: copies of the inactive row in its template.</summary>
internal sealed class ListRows<TRow>(Node content)
    where TRow : Component
{
    /// <summary>The row to copy.</summary>
    public TRow Model { get; } = content.Children.Select(child => child.Find<TRow>()).FirstOrDefault(row => row is not null)
        ?? throw new InvalidOperationException($"{content} has no {typeof(TRow).Name} to copy.");

    /// <summary>Adds an inactive row at the end of the list.</summary>
    public TRow Make() => Model.Node.Copy(content).Get<TRow>();
}
