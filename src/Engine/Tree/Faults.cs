using System.Reflection;

namespace Quillmoor.Engine;

/// <summary>
/// What goes wrong in components. A fault that comes back in frame after frame is told once, and with its count when it is over.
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

    /// <summary>A component has been failing for a second without a break, and most likely always will.</summary>
    public event Action<Component>? Lasting;

    /// <summary>For what a component is told by others, who have to go on whatever comes of it.</summary>
    public void Report(Component component, Exception error)
    {
        var fault = (component, error.GetType(), error.TargetSite);
        if (!_runs.TryGetValue(fault, out var run))
        {
            _runs[fault] = run = new Run(_clock.ExactNow);
            Log.Error($"{component.GetType().Name} of {component.Node}", error);
        }

        run.Count++;
        run.Last = _clock.ExactNow;
    }

    /// <summary>Looks at the end of a frame which faults go on and which are over.</summary>
    internal void Step()
    {
        if (_runs.Count == 0)
        {
            return;
        }

        foreach (var (fault, run) in _runs.ToArray())
        {
            if (fault.Component.IsDestroyed || _clock.ExactNow - run.Last >= Second)
            {
                _runs.Remove(fault);
                if (run.Count > 1)
                {
                    Log.Warning($"{fault.Component.GetType().Name} of {fault.Component.Node} failed like that {run.Count} times.");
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
