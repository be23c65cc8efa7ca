namespace Quillmoor.Engine;

/// <summary>
/// Listens to the pointer on its node. The frontmost visual that takes taps is hit; what happens goes to that node, or to the nearest
/// one above it that has this component and hears such events.
/// </summary>
public sealed class Taps : Component
{
    private readonly List<(PointerEventKind Kind, Action<PointerEvent> Handler)> _entries = [];

    internal IReadOnlyList<(PointerEventKind Kind, Action<PointerEvent> Handler)> Entries => _entries;

    /// <summary>What a click sounds like, before anybody hears of it.</summary>
    public SoundClip? Sound { get; set; }

    /// <summary>What templates let a click do here, such as Menu_Example.ClickTab(2).</summary>
    public IEnumerable<string> Calls => _entries
        .Where(entry => entry.Kind == PointerEventKind.Click)
        .Select(entry => entry.Handler.Target)
        .OfType<Handler>()
        .Select(call => call.ToString());

    /// <summary>Adds a handler behind those that are there.</summary>
    public void On(PointerEventKind kind, Action<PointerEvent> handler) => _entries.Add((kind, handler));

    public void Off(PointerEventKind kind) => _entries.RemoveAll(e => e.Kind == kind);

    /// <summary>Removes one handler and leaves those of others.</summary>
    public void Off(PointerEventKind kind, Action<PointerEvent> handler) => _entries.RemoveAll(e => e.Kind == kind && e.Handler == handler);

    public bool Hears(PointerEventKind kind)
    {
        foreach (var entry in _entries)
        {
            if (entry.Kind == kind)
            {
                return true;
            }
        }

        return false;
    }

    public void Tell(PointerEventKind kind, PointerEvent what)
    {
        if (!Hears(kind))
        {
            return;
        }

        if (kind == PointerEventKind.Click && Sound is { } sound)
        {
            World.Taps.PlaySound?.Invoke(sound);
        }

        foreach (var (_, handler) in _entries.Where(e => e.Kind == kind).ToArray())
        {
            World.Guard(this, _ => handler(what));
        }
    }
}
