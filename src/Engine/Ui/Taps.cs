namespace Quillmoor.Engine;

/// <summary>
/// Listens to the pointer on its node. A press goes to the frontmost visual that takes taps, or the nearest parent with this component.
/// </summary>
public sealed class Taps : Component
{
    private readonly List<(PointerEventKind Kind, Action<PointerEvent> Handler)> _entries = [];

    internal IReadOnlyList<(PointerEventKind Kind, Action<PointerEvent> Handler)> Entries => _entries;

    /// <summary>Adds a handler behind those that are there.</summary>
    public void On(PointerEventKind kind, Action<PointerEvent> handler) => _entries.Add((kind, handler));

    public void Off(PointerEventKind kind) => _entries.RemoveAll(e => e.Kind == kind);

    public bool Hears(PointerEventKind kind) => _entries.Exists(e => e.Kind == kind);

    public void Tell(PointerEventKind kind, PointerEvent what)
    {
        foreach (var (_, handler) in _entries.Where(e => e.Kind == kind).ToArray())
        {
            World.Guard(this, () => handler(what));
        }
    }
}
