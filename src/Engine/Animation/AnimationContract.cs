/*
 * Compares an animator with its surroundings in both directions. Broken takes the names that code
 * declares in an attribute and looks for them in the animator file; Missing takes the targets and
 * method calls in the file and looks for them on the animator's node. Both yield their findings
 * one by one, so nothing is checked until the caller enumerates.
 */
namespace Quillmoor.Engine;

/// <summary>Checks animators against what code and templates expect of them.</summary>
internal static class AnimationContract
{
    /// <summary>Parameters and states that code needs and the animator lacks or never raises.</summary>
    public static IEnumerable<string> Broken(AnimatorFile file, UsesAnimationAttribute expected)
    {
        var states = Names(expected.States);
        // A name can be both set and awaited; Distinct keeps it from being reported twice.
        foreach (var name in Names(expected.Sets).Concat(Names(expected.Awaits)).Distinct().Where(n => !file.Has(n)))
        {
            yield return $"has no parameter {name}";
        }

        foreach (var name in states.Except(file.StateNames))
        {
            yield return $"has no state {name}";
        }

        // Only actions in reachable states count, and an action with the fixed value 0 and no From
        // raises nothing.
        var raised = Reachable(file, states).SelectMany(Actions).Where(a => a.Value != 0 || a.From is not null)
            .Select(a => a.Parameter?.Name).ToHashSet();
        // Parameters that don't exist were reported above, so they are left out here.
        foreach (var name in Names(expected.Awaits).Where(n => file.Has(n) && !raised.Contains(n)))
        {
            yield return $"never raises {name}";
        }
    }

    /// <summary>Nodes and methods that an animator names but don't exist.</summary>
    public static IEnumerable<ContentError> Missing(Animator animator)
    {
        var file = animator.File!;
        foreach (var target in file.Targets.Where((_, i) => animator.Value(i) is null))
        {
            yield return new ContentError(file.FileName, 0, $"{animator.Node} has no {target.Path} with {target.Property} to move.");
        }

        // An action without a parameter is a method call.
        foreach (var call in file.Layers.SelectMany(l => l.States).SelectMany(Actions).Where(a => a.Parameter is null))
        {
            if (AnimatorCalls.Find(animator.Node, call.Method) is null)
            {
                yield return new ContentError(
                    file.FileName, call.Line, $"No component on {animator.Node} or above has a public method {call.Method}.");
            }
        }
    }

    private static IEnumerable<ActionPlan> Actions(StatePlan state) =>
        state.OnEnter.Concat(state.OnLeave).Concat(state.Timed.Select(t => t.Action));

    /// <summary>
    /// Starts from each layer's first state, the targets of its transitions from any state, and the
    /// states that code plays by name, then follows transitions.
    /// </summary>
    private static HashSet<StatePlan> Reachable(AnimatorFile file, IReadOnlyCollection<string> played)
    {
        var reached = new HashSet<StatePlan>();
        var open = new Stack<StatePlan>(file.Layers.SelectMany(l =>
            l.States.Take(1).Concat(l.FromAny.Select(t => t.Target)).Concat(l.States.Where(s => played.Contains(s.Name)))));
        while (open.TryPop(out var state))
        {
            // Add returns false for a state already seen, so a cycle such as A to B to A ends.
            if (reached.Add(state))
            {
                state.Transitions.ForEach(t => open.Push(t.Target));
            }
        }

        return reached;
    }

    /// <summary>
    /// Extra spaces give no empty names, and an empty text gives no names.
    /// </summary>
    private static string[] Names(string text) => text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
}
