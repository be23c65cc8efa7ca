using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>The rows of a list: copies of the one that stands in its template, switched off.</summary>
internal sealed class ListRows<TRow>(Node content)
    where TRow : Component
{
    /// <summary>What is copied.</summary>
    public TRow Model { get; } = content.Children.Select(child => child.Get<TRow>()).FirstOrDefault(row => row is not null)
        ?? throw new InvalidOperationException($"{content} has no {typeof(TRow).Name} to copy.");

    /// <summary>A new row at the end of the list, inactive.</summary>
    public TRow Make() => Model.Node.Copy(content).Get<TRow>();
}
