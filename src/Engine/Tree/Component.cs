using System.Collections;

namespace Quillmoor.Engine;

/// <summary>
/// A part of a <see cref="Node"/> with behaviour. Hooks run in this order: created (inside the call that makes the object, with all
/// references filled, once the node is active in the tree), enabled, started (before its first frame step, after the creator has
/// finished its set-up calls), then every frame: fixed steps, frame step, routines, late step; at last disabled and destroyed.
/// </summary>
public abstract class Component : EngineObject
{
    private bool _enabled = true;

    /// <summary>The node this is a part of; set before any hook runs and kept after destruction.</summary>
    public Node Node { get; internal set; } = null!;

    /// <summary>Switches the component's own steps; the node may be inactive besides.</summary>
    public bool Enabled
    {
        get => _enabled;
        set
        {
            if (_enabled != value)
            {
                _enabled = value;
                UpdateRunning();
            }
        }
    }

    /// <summary>Alive, enabled and active in the tree: gets steps.</summary>
    public bool IsRunning => _enabled && !IsDestroyed && Node.ActiveInTree;

    internal bool IsCreated { get; private set; }

    internal bool WasEnabled { get; private set; }

    internal int Sequence { get; set; }

    protected World World => Node.World;

    /// <summary>Seconds that this frame stands for here; see <see cref="Node.Pace"/>.</summary>
    protected float Delta => World.Clock.Delta * Node.PaceInTree;

    protected internal virtual void OnCreate()
    {
    }

    protected internal virtual void OnEnable()
    {
    }

    protected internal virtual void OnStart()
    {
    }

    protected internal virtual void OnFixedStep()
    {
    }

    protected internal virtual void OnStep()
    {
    }

    protected internal virtual void OnLateStep()
    {
    }

    protected internal virtual void OnDisable()
    {
    }

    /// <summary>Runs only for components whose creation hook ran.</summary>
    protected internal virtual void OnDestroy()
    {
    }

    /// <summary>The window was minimised (true) or came back (false). Losing the focus is no pause.</summary>
    protected internal virtual void OnPause(bool paused)
    {
    }

    protected internal virtual void OnFocus()
    {
    }

    /// <summary>
    /// Starts a routine; its first stretch runs inside this call. It stops when it ends, is stopped, when this component is
    /// destroyed or its node becomes inactive.
    /// </summary>
    public Routine Run(IEnumerator steps) => World.Routines.Start(this, steps);

    /// <summary>Calls something later, in game time; dropped when this component goes away first.</summary>
    public Routine After(float seconds, Action action) => Run(Later(seconds, action));

    public void StopRoutines() => World.Routines.StopAll(this);

    public T? Get<T>()
        where T : class => Node.Get<T>();

    /// <summary>Takes the component off its node at once; hooks run at the end of the frame.</summary>
    public void Destroy() => World.Destroy(this);

    internal void Create()
    {
        if (!IsCreated && !IsDestroyed)
        {
            IsCreated = true;
            World.Guard(this, static c => c.OnCreate());
        }

        UpdateRunning();
    }

    /// <summary>Calls the enabled and disabled hooks when what they tell has changed.</summary>
    internal void UpdateRunning()
    {
        if (!IsCreated || WasEnabled == IsRunning)
        {
            return;
        }

        WasEnabled = !WasEnabled;
        if (WasEnabled)
        {
            World.Steps.Add(this);
            World.Guard(this, static c => c.OnEnable());
        }
        else
        {
            World.Guard(this, static c => c.OnDisable());
        }
    }

    private static IEnumerator Later(float seconds, Action action)
    {
        yield return Wait.Seconds(seconds);
        action();
    }
}
