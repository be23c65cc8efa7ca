namespace Quillmoor.Engine;

/// <summary>
/// Plays an <see cref="AnimatorFile"/> on its node and the nodes below. Code and animation communicate through parameters, which both can
/// read and write. Names that the file doesn't define are ignored. Hiding the node resets the animator, including its parameters;
/// parameters written while it is hidden apply when it is shown again.
/// </summary>
[StepOrder(1000)]
public sealed class Animator : Component
{
    private double[] _parameters = [];
    private AnimatorLayer[] _layers = [];
    private AnimatedValue?[] _values = [];
    private float _waiting;

    public AnimatorFile? File
    {
        get;
        set
        {
            field = value;
            _parameters = new double[value?.Parameters.Count ?? 0];
            _values = new AnimatedValue?[value?.Targets.Count ?? 0];
            _layers = value?.Layers.Select(plan => new AnimatorLayer(this, plan)).ToArray() ?? [];
            ResetParameters();
            if (Node is not null && IsRunning && !World.IsBuilding)
            {
                Begin();
            }
        }
    }

    /// <summary>Playback speed; 0 pauses.</summary>
    public float Speed { get; set; } = 1;

    /// <summary>Advances only through <see cref="Advance"/>, for objects that follow the ticks of a battle.</summary>
    public bool ByHand { get; set; }

    internal double[] Values => _parameters;

    public bool Has(string parameter) => File?.Has(parameter) == true;

    public float GetFloat(string parameter) => (float)Read(parameter);

    public int GetInt(string parameter) => (int)Read(parameter);

    public bool GetBool(string parameter) => Read(parameter) != 0;

    public void SetFloat(string parameter, float value) => Write(parameter, value);

    public void SetInt(string parameter, int value) => Write(parameter, value);

    public void SetBool(string parameter, bool value) => Write(parameter, value ? 1 : 0);

    public void SetTrigger(string parameter) => Write(parameter, 1);

    /// <summary>Enters a state immediately, starting at a fraction of its length.</summary>
    /// <param name="layer">If negative, the first layer that has the state.</param>
    public void Play(string state, float time = 0, int layer = -1)
    {
        foreach (var candidate in layer < 0 ? _layers : _layers.Skip(layer).Take(1))
        {
            if (candidate.Plan.States.Find(s => s.Name == state) is { } found)
            {
                candidate.Enter(found, time * found.Length, fade: 0);
                return;
            }
        }

        Log.Warning($"The animator {File?.Name} of {Node} has no state {state}.");
    }

    public AnimatorState State(int layer = 0) => layer < _layers.Length ? _layers[layer].Describe() : default;

    public int LayerCount => _layers.Length;

    /// <summary>Advances by a time. 0 applies changed parameters immediately.</summary>
    public void Advance(float seconds)
    {
        foreach (var layer in _layers)
        {
            layer.Step(seconds * Speed);
        }
    }

    protected internal override void OnEnable() => Begin();

    protected internal override void OnStep()
    {
        if (ByHand)
        {
            return;
        }

        _waiting += Delta;
        if (File is not { StepsASecond: > 0 and var steps } || IsTimeFor(steps))
        {
            Advance(_waiting);
            _waiting = 0;
        }
    }

    /// <summary>True in the same frames for all animators, so that nothing needs redrawing in the frames between.</summary>
    private bool IsTimeFor(int steps) =>
        Math.Floor(World.Clock.Now * steps) != Math.Floor((World.Clock.Now - World.Clock.Delta) * steps);

    protected internal override void OnDisable()
    {
        // Only the component was disabled: it continues from here later.
        if (Node.ActiveInTree)
        {
            return;
        }

        ResetParameters();
        foreach (var layer in _layers)
        {
            layer.Reset();
        }
    }

    /// <summary>The value that a track animates; looked up again until its node exists.</summary>
    internal AnimatedValue? Value(int target)
    {
        if (_values[target] is not { IsAlive: true })
        {
            _values[target] = AnimatedValue.Find(Node, File!.Targets[target], File);
        }

        return _values[target];
    }

    internal void Do(ActionPlan action)
    {
        if (action.Parameter is { } parameter)
        {
            _parameters[parameter.Index] = action.From is { } from ? _parameters[from.Index] : action.Value;
            return;
        }

        if (!AnimatorCalls.Call(Node, action.Method, action.Argument!))
        {
            Log.Error($"{File!.Name}:{action.Line}: No component on {Node} or above it has a public method {action.Method} for a text.");
        }
    }

    /// <summary>Applies the first pose before anything is drawn. Layers that code has already started keep their state.</summary>
    private void Begin()
    {
        if (Array.TrueForAll(_layers, l => !l.IsPlaying))
        {
            for (var i = 0; i < _values.Length; i++)
            {
                // Otherwise an animator that hid its own node would hide it again.
                if (File!.Targets[i] is not { Path: ".", Property: "active" })
                {
                    _values[i]?.Rest();
                }
            }
        }

        foreach (var layer in _layers)
        {
            layer.Begin();
        }
    }

    private void ResetParameters()
    {
        foreach (var parameter in File?.Parameters ?? [])
        {
            _parameters[parameter.Index] = parameter.Default;
        }
    }

    private double Read(string parameter) => File?.Find(parameter) is { } found ? _parameters[found.Index] : 0;

    private void Write(string parameter, double value)
    {
        if (File?.Find(parameter) is { } found)
        {
            _parameters[found.Index] = value;
        }
    }
}
