namespace Quillmoor.Engine;

/// <summary>
/// The running tree: its scenes, clock, steps and routines. The order in a frame is: input, fixed steps, start hooks, frame steps,
/// routines, late steps, destruction, and last a change of scene; the window draws afterwards. A world belongs to one thread.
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

    /// <summary>The last world created on this thread.</summary>
    public static World Current => _current ?? throw new InvalidOperationException("No world was made on this thread.");

    public Clock Clock { get; } = new();

    /// <summary>The reference screen's position in the window that shows this world.</summary>
    public ReferenceScreen Screen { get; } = new();

    /// <summary>Holds the nodes kept when scenes change.</summary>
    public Scene Permanent { get; } = new("(permanent)");

    public Scene ActiveScene { get; private set; }

    public Routines Routines { get; } = new();

    public Faults Faults { get; }

    /// <summary>Sends pointer events to nodes.</summary>
    public TapDispatcher Taps { get; }

    /// <summary>Raised first in a frame, for reading devices.</summary>
    public event Action? ReadInput;

    /// <summary>Raised before every fixed step, for dispatching network messages.</summary>
    public event Action? BeforeFixedStep;

    internal StepList Steps { get; } = new();

    internal bool IsBuilding => _building > 0;

    /// <param name="elapsed">Real seconds since the previous frame.</param>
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

    /// <summary>Call after the frame has been drawn.</summary>
    public void EndFrame() => Routines.StepEndOfFrame(Clock);

    /// <summary>
    /// Creates nodes and components without running their hooks, then wakes the result, parents first. Templates and copies use it to have
    /// all references set before any hook runs.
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

    /// <summary>The first living component of a type, permanent nodes before the scene's; skips inactive ones by default.</summary>
    public T? FindFirst<T>(bool inactiveToo = false)
        where T : class => FindAll<T>(inactiveToo).FirstOrDefault();

    /// <summary>All living components of a type, in tree order.</summary>
    public IEnumerable<T> FindAll<T>(bool inactiveToo = false)
        where T : class =>
        Permanent.Roots.Concat(ActiveScene.Roots).ToArray().SelectMany(root => root.AllBelow<T>())
            .Where(c => inactiveToo || c is not Component component || component.Node.ActiveInTree);

    /// <summary>Called when the game is no longer visible, or is visible again; cancels a press in progress.</summary>
    public void Pause(bool paused)
    {
        Tell(c => c.OnPause(paused));
        Taps.Cancel();
    }

    public void Focus() => Tell(c => c.OnFocus());

    /// <summary>Destroys everything at the end of the program.</summary>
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

    /// <summary>Runs a hook. An exception is reported and doesn't affect other components.</summary>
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
        // Hooks may destroy more objects during the loop.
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
