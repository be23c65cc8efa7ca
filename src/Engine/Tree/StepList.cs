using System.Collections.Concurrent;
using System.Reflection;

namespace Quillmoor.Engine;

/// <summary>
/// Calls the components' steps, ordered by <see cref="StepOrderAttribute"/>, then by age. Components that override no step cost nothing.
/// </summary>
internal sealed class StepList
{
    private static readonly ConcurrentDictionary<Type, Habits> Known = new();

    private readonly List<Component> _new = [];
    private readonly List<Component> _fixed = [];
    private readonly List<Component> _frame = [];
    private readonly List<Component> _late = [];
    private int _sequence;

    /// <summary>Called when a component was enabled, for the first time or again.</summary>
    public void Add(Component component)
    {
        if (component.Sequence == 0)
        {
            component.Sequence = ++_sequence;
            _new.Add(component);
        }
    }

    /// <summary>Runs start hooks, including those of components created by start hooks. Components that aren't running yet wait.</summary>
    public void StartNew()
    {
        var waiting = 0;
        _new.Sort(Compare);
        for (var i = 0; i < _new.Count; i++)
        {
            var component = _new[i];
            if (component.IsRunning)
            {
                World.Guard(component, static c => c.OnStart());
                Enlist(component);
            }
            else if (!component.IsDestroyed)
            {
                _new[waiting++] = component;
            }
        }

        _new.RemoveRange(waiting, _new.Count - waiting);
    }

    public void FixedStep() => Each(_fixed, static c => c.OnFixedStep());

    public void Step() => Each(_frame, static c => c.OnStep());

    public void LateStep() => Each(_late, static c => c.OnLateStep());

    public void Tidy()
    {
        _fixed.RemoveAll(static c => c.IsDestroyed);
        _frame.RemoveAll(static c => c.IsDestroyed);
        _late.RemoveAll(static c => c.IsDestroyed);
    }

    private static void Each(List<Component> list, Action<Component> step)
    {
        var count = list.Count;
        for (var i = 0; i < count; i++)
        {
            var component = list[i];
            if (!component.IsRunning)
            {
                continue;
            }

            try
            {
                step(component);
            }
            catch (Exception error)
            {
                World.Report(component, error);
            }
        }
    }

    private static int Compare(Component a, Component b)
    {
        var order = HabitsOf(a).Order.CompareTo(HabitsOf(b).Order);
        return order != 0 ? order : a.Sequence.CompareTo(b.Sequence);
    }

    private static void Insert(List<Component> list, Component component)
    {
        var place = list.Count;
        while (place > 0 && Compare(list[place - 1], component) > 0)
        {
            place--;
        }

        list.Insert(place, component);
    }

    private static Habits HabitsOf(Component component) => Known.GetOrAdd(component.GetType(), static type =>
    {
        bool Overrides(string hook) =>
            type.GetMethod(hook, BindingFlags.Instance | BindingFlags.NonPublic)!.DeclaringType != typeof(Component);

        return new Habits(
            type.GetCustomAttribute<StepOrderAttribute>()?.Order ?? 0,
            Overrides(nameof(Component.OnFixedStep)),
            Overrides(nameof(Component.OnStep)),
            Overrides(nameof(Component.OnLateStep)));
    });

    private void Enlist(Component component)
    {
        var habits = HabitsOf(component);
        if (habits.Fixed)
        {
            Insert(_fixed, component);
        }

        if (habits.Frame)
        {
            Insert(_frame, component);
        }

        if (habits.Late)
        {
            Insert(_late, component);
        }
    }

    private sealed record Habits(int Order, bool Fixed, bool Frame, bool Late);
}
