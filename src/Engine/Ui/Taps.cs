namespace Quillmoor.Engine;

/// <summary>
/// Handles pointer events on its node. The frontmost visual that takes taps is hit; the event goes to its node, or to the nearest one above
/// that has this component with a handler for it.
/// </summary>
public sealed class Taps : Component
{
    private readonly List<(PointerEventKind Kind, Action<PointerEvent> Handler)> _entries = [];

    internal IReadOnlyList<(PointerEventKind Kind, Action<PointerEvent> Handler)> Entries => _entries;

    /// <summary>Played on a click, before the handlers run.</summary>
    public SoundClip? Sound { get; set; }

    public Caution Caution { get; set; }

    /// <summary>The calls that templates bind to a click, such as Menu_Example.ClickTab(2).</summary>
    public IEnumerable<string> Calls => _entries
        .Where(entry => entry.Kind == PointerEventKind.Click)
        .Select(entry => entry.Handler.Target)
        .OfType<Handler>()
        .Select(call => call.ToString());

    /// <summary>The game time at which it appeared.</summary>
    internal double ShownSince { get; private set; }

    /// <summary>Adds a handler after the existing ones.</summary>
    public void On(PointerEventKind kind, Action<PointerEvent> handler) => _entries.Add((kind, handler));

    public void Off(PointerEventKind kind) => _entries.RemoveAll(e => e.Kind == kind);

    /// <summary>Removes a single handler.</summary>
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

    protected internal override void OnEnable() => ShownSince = World.Clock.Now;
}
