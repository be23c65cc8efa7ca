namespace Quillmoor.Engine;

/// <summary>
/// The running tree: its scenes, clock, steps and routines. One frame is: input, fixed steps, start hooks, frame steps, routines, late
/// steps, destruction, and last a change of scene; the window draws afterwards. Everything here belongs to one thread.
/// </summary>
public sealed partial class World
{
    [ThreadStatic]
    private static World? _current;

    private readonly List<EngineObject> _doomed = [];
    private int _building;

    public World()
    {
        _current = this;
        ActiveScene = new Scene("");
        Faults = new Faults(Clock);
        Taps = new TapDispatcher(this);
    }

    /// <summary>The world of this thread; the one made last.</summary>
    public static World Current => _current ?? throw new InvalidOperationException("No world was made on this thread.");

    public Clock Clock { get; } = new();

    /// <summary>How the reference screen lies in the window that shows this world.</summary>
    public ReferenceScreen Screen { get; } = new();

    /// <summary>Holds what is kept when scenes change.</summary>
    public Scene Permanent { get; } = new("(permanent)");

    public Scene ActiveScene { get; private set; }

    public Routines Routines { get; } = new();

    public Faults Faults { get; }

    /// <summary>Tells nodes what the pointer does to them.</summary>
    public TapDispatcher Taps { get; }

    /// <summary>Runs first in a frame: the place to read devices.</summary>
    public event Action? ReadInput;

    /// <summary>Runs before every fixed step: the place to hand out messages from the network.</summary>
    public event Action? BeforeFixedStep;

    internal StepList Steps { get; } = new();

    internal bool IsBuilding => _building > 0;

    /// <summary>One frame, this many seconds of real time after the last one.</summary>
    public void Frame(double elapsed)
    {
        Clock.Advance(elapsed);
        Raise(ReadInput);
        Taps.Step();
        while (Clock.TakeFixedStep())
        {
            Raise(BeforeFixedStep);
            Steps.FixedStep();
        }

        Steps.StartNew();
        Steps.Step();
        Routines.Step(Clock);
        Steps.LateStep();
        RemoveDestroyed();
        Raise(Faults.Step);
        SwitchScene();
    }

    /// <summary>To be called when the frame has been drawn.</summary>
    public void EndFrame() => Routines.StepEndOfFrame(Clock);

    /// <summary>
    /// Lets something put nodes and components together before any hook runs, then wakes the result, parents first: how templates and
    /// copies come to life with all their references in place.
    /// </summary>
    public Node Build(Func<Node> make)
    {
        Node root;
        _building++;
        try
        {
            root = make();
        }
        finally
        {
            _building--;
        }

        if (!IsBuilding)
        {
            root.Wake();
        }

        return root;
    }

    /// <summary>The first living component of a kind, kept nodes before the scene's own, inactive ones left out unless wanted.</summary>
    public T? FindFirst<T>(bool inactiveToo = false)
        where T : class => FindAll<T>(inactiveToo).FirstOrDefault();

    /// <summary>All living components of a kind, in tree order.</summary>
    public IEnumerable<T> FindAll<T>(bool inactiveToo = false)
        where T : class =>
        Permanent.Roots.Concat(ActiveScene.Roots).ToArray().SelectMany(root => root.AllBelow<T>())
            .Where(c => inactiveToo || c is not Component component || component.Node.ActiveInTree);

    /// <summary>The player can't see the game any more, or sees it again; what a finger had begun is over.</summary>
    public void Pause(bool paused)
    {
        Tell(c => c.OnPause(paused));
        Taps.Cancel();
    }

    public void Focus() => Tell(c => c.OnFocus());

    /// <summary>Destroys everything, for the end of the program.</summary>
    public void Close()
    {
        foreach (var root in ActiveScene.Roots.Concat(Permanent.Roots).ToArray())
        {
            Destroy(root);
        }

        RemoveDestroyed();
        Faults.Step();
    }

    internal void Destroy(EngineObject thing)
    {
        if (thing.IsDestroyed)
        {
            return;
        }

        if (thing is Node node)
        {
            node.Detach();
            MarkDestroyed(node);
        }
        else if (thing is Component component)
        {
            component.Node.Remove(component);
            component.IsDestroyed = true;
            Routines.StopAll(component);
        }

        _doomed.Add(thing);
    }

    /// <summary>Runs a hook. A fault in one component is reported and stops nobody else.</summary>
    internal static void Guard(Component component, Action<Component> hook)
    {
        try
        {
            hook(component);
        }
        catch (Exception error)
        {
            Report(component, error);
        }
    }

    internal static void Report(Component component, Exception error) => component.Node.World.Faults.Report(component, error);

    private static void Raise(Action? listeners)
    {
        try
        {
            listeners?.Invoke();
        }
        catch (Exception error)
        {
            Log.Error("A frame's listener", error);
        }
    }

    private void MarkDestroyed(Node node)
    {
        node.IsDestroyed = true;
        foreach (var component in node.Components)
        {
            component.IsDestroyed = true;
            Routines.StopAll(component);
        }

        foreach (var child in node.Children)
        {
            MarkDestroyed(child);
        }
    }

    private void RemoveDestroyed()
    {
        // Hooks may destroy more while we go.
        for (var i = 0; i < _doomed.Count; i++)
        {
            if (_doomed[i] is Node node)
            {
                foreach (var component in node.SelfAndBelow().SelectMany(n => n.Components).ToArray())
                {
                    End(component);
                }
            }
            else
            {
                End((Component)_doomed[i]);
            }
        }

        _doomed.Clear();
        Steps.Tidy();
    }

    private static void End(Component component)
    {
        component.UpdateRunning();
        if (component.IsCreated)
        {
            Guard(component, static c => c.OnDestroy());
        }
    }

    private void Tell(Action<Component> message)
    {
        foreach (var component in FindAll<Component>().Where(c => c.IsRunning).ToArray())
        {
            Guard(component, message);
        }
    }
}
