using System.Numerics;

namespace Quillmoor.Engine;

internal sealed class LayerPlan(string name)
{
    public string Name { get; } = name;

    /// <summary>The layer starts in the first one.</summary>
    public List<StatePlan> States { get; } = [];

    /// <summary>Transitions that apply in every state.</summary>
    public List<TransitionPlan> FromAny { get; } = [];
}

internal sealed class StatePlan(string name, int line)
{
    public string Name { get; } = name;

    public int Line { get; } = line;

    /// <summary>In seconds; by default the time of the last key or action.</summary>
    public float Length { get; set; }

    public bool Loops { get; set; }

    /// <summary>Resets everything that other states of the layer animate and this one doesn't.</summary>
    public bool Rests { get; set; }

    /// <summary>Targets that other states of the layer animate and this one doesn't.</summary>
    public int[] OthersMoved { get; set; } = [];

    public float Speed { get; set; } = 1;

    /// <summary>A parameter that multiplies the speed, or null.</summary>
    public AnimatorParameter? SpeedBy { get; set; }

    /// <summary>A parameter used as the time instead of the clock: for counters and bars.</summary>
    public AnimatorParameter? TimeBy { get; set; }

    public List<TrackPlan> Tracks { get; } = [];

    public List<ActionPlan> OnEnter { get; } = [];

    public List<ActionPlan> OnLeave { get; } = [];

    public List<(float Time, ActionPlan Action)> Timed { get; } = [];

    public List<TransitionPlan> Transitions { get; } = [];
}

/// <summary>The target of a track: a property of the node at a path from the animator's node.</summary>
internal sealed record TargetPlan(string Path, string Property)
{
    /// <summary>Can't be interpolated.</summary>
    public bool Switches { get; } = Property is "sprite" or "active" or "taps";
}

internal sealed class TrackPlan(int target, float[] times, Vector4[] values, Ease[] eases)
{
    /// <summary>Tolerance for the rounding error of summed time steps.</summary>
    public const float Hair = 1e-4f;

    public int Target { get; } = target;

    public float End => times[^1];

    public Vector4 At(float time)
    {
        var next = 0;
        while (next < times.Length && times[next] <= (eases[next] == Ease.Hold ? time + Hair : time))
        {
            next++;
        }

        if (next == 0 || next == times.Length)
        {
            return values[Math.Max(0, next - 1)];
        }

        var part = (time - times[next - 1]) / (times[next] - times[next - 1]);
        return Vector4.Lerp(values[next - 1], values[next], eases[next].Apply(part));
    }
}

/// <summary>Sets a parameter to a number or another parameter's value, or calls a method by name with a string.</summary>
internal sealed record ActionPlan(
    int Line, AnimatorParameter? Parameter, double Value, AnimatorParameter? From, string Method = "", string? Argument = null);

internal enum Comparison
{
    Equal,
    NotEqual,
    Less,
    LessOrEqual,
    Greater,
    GreaterOrEqual,
}

internal sealed record ConditionPlan(AnimatorParameter Parameter, Comparison Comparison, double Value)
{
    public bool Holds(double[] parameters)
    {
        var value = parameters[Parameter.Index];
        return Comparison switch
        {
            Comparison.Equal => value == Value,
            Comparison.NotEqual => value != Value,
            Comparison.Less => value < Value,
            Comparison.LessOrEqual => value <= Value,
            Comparison.Greater => value > Value,
            _ => value >= Value,
        };
    }
}

internal sealed class TransitionPlan(string to, int line)
{
    public string To { get; } = to;

    public int Line { get; } = line;

    public StatePlan Target { get; set; } = null!;

    public List<ConditionPlan> Conditions { get; } = [];

    /// <summary>Seconds in the state before it applies; null applies at once, infinity at the end of the state or of a loop.</summary>
    public float? After { get; set; }

    /// <summary>Seconds over which values fade from where they are.</summary>
    public float Fade { get; set; }

    public bool UsesTrigger => Conditions.Exists(c => c.Parameter.Kind == AnimatorParameterKind.Trigger);
}
