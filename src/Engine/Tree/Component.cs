using System.Collections;

namespace Quillmoor.Engine;

/// <summary>
/// Behaviour attached to a <see cref="Node"/>. Hooks run in this order: created (inside the call that creates the object, with all
/// references set, once the node is active in the tree), enabled, started (before its first frame step, after the creator has finished its
/// set-up calls), then every frame: fixed steps, frame step, routines, late step; at last disabled and destroyed.
/// </summary>
public abstract class Component : EngineObject
{
    private bool _enabled = true;

    /// <summary>The node it belongs to; set before any hook runs and kept after destruction.</summary>
    public Node Node { get; internal set; } = null!;

    /// <summary>Turns the component's steps on or off; they also stop while the node is inactive.</summary>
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

    /// <summary>Whether it is alive, enabled and active in the tree, and so gets steps.</summary>
    public bool IsRunning => _enabled && !IsDestroyed && Node.ActiveInTree;

    internal bool IsCreated { get; private set; }

    internal bool WasEnabled { get; private set; }

    internal int Sequence { get; set; }

    protected World World => Node.World;

    /// <summary>The frame time on this node; see <see cref="Node.Pace"/>.</summary>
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

    /// <summary>The window is no longer seen (true), mostly because it was minimised, or is seen again (false). Losing the focus doesn't pause.</summary>
    protected internal virtual void OnPause(bool paused)
    {
    }

    protected internal virtual void OnFocus()
    {
    }

    /// <summary>
    /// Starts a routine; it runs up to its first wait inside this call. It stops when it ends, is stopped, when this component is destroyed
    /// or its node becomes inactive.
    /// </summary>
    public Routine Run(IEnumerator steps) => World.Routines.Start(this, steps);

    /// <summary>Calls an action after a delay in game time; cancelled when this component's routines stop.</summary>
    public Routine After(float seconds, Action action) => Run(Later(seconds, action));

    public void StopRoutines() => World.Routines.StopAll(this);

    public T Get<T>()
        where T : class => Node.Get<T>();

    public T? Find<T>()
        where T : class => Node.Find<T>();

    /// <summary>Removes the component from its node at once; hooks run at the end of the frame.</summary>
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

    /// <summary>Calls the enabled or disabled hook when the state has changed.</summary>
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
