using System.Reflection;

namespace Quillmoor.Engine;

/// <summary>
/// Logs exceptions of components. One that repeats in every frame is logged once, and again with its count when it stops.
/// </summary>
public sealed class Faults
{
    private const double Second = 1;

    private readonly Clock _clock;
    private readonly Dictionary<(Component Component, Type Kind, MethodBase? Place), Run> _runs = [];

    internal Faults(Clock clock)
    {
        _clock = clock;
    }

    /// <summary>Raised when a component has been failing for a second without a break, and probably won't recover.</summary>
    public event Action<Component>? Lasting;

    /// <summary>For exceptions in a component's callbacks, after which the caller has to continue.</summary>
    public void Report(Component component, Exception error)
    {
        var fault = (component, error.GetType(), error.TargetSite);
        if (!_runs.TryGetValue(fault, out var run))
        {
            _runs[fault] = run = new Run(_clock.Now);
            Log.Error($"{component.GetType().Name} of {component.Node}", error);
        }

        run.Count++;
        run.Last = _clock.Now;
    }

    /// <summary>Checks at the end of a frame which faults continue and which have stopped.</summary>
    internal void Step()
    {
        if (_runs.Count == 0)
        {
            return;
        }

        foreach (var (fault, run) in _runs.ToArray())
        {
            if (fault.Component.IsDestroyed || _clock.Now - run.Last >= Second)
            {
                _runs.Remove(fault);
                if (run.Count > 1)
                {
                    Log.Warning($"{fault.Component.GetType().Name} of {fault.Component.Node} failed in this way {run.Count} times.");
                }
            }
            else if (!run.IsTold && run.Last - run.First >= Second)
            {
                run.IsTold = true;
                Lasting?.Invoke(fault.Component);
            }
        }
    }

    private sealed class Run(double first)
    {
        public double First { get; } = first;

        public double Last { get; set; }

        public int Count { get; set; }

        public bool IsTold { get; set; }
    }
}
