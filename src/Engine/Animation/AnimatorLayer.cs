namespace Quillmoor.Engine;

/// <summary>A running layer of an animator: its current state, the time in it, and its output.</summary>
internal sealed class AnimatorLayer(Animator animator, LayerPlan plan)
{
    private const double Hair = TrackPlan.Hair;

    private StatePlan? _state;
    private double _time;
    private double _heard;
    private float _fade;
    private float _sinceEntry;
    private bool _settled;

    public LayerPlan Plan { get; } = plan;

    public bool IsPlaying => _state is not null;

    public AnimatorState Describe()
    {
        if ((_state ?? Plan.States.FirstOrDefault()) is not { } state)
        {
            return default;
        }

        var time = _state is null ? 0 : state.Length > 0 ? (float)((_time + Hair) / state.Length) : 1;
        return new AnimatorState(state.Name, time, state.Length, state.Loops);
    }

    public void Reset() => _state = null;

    public void Begin()
    {
        if (_state is null && Plan.States.Count > 0)
        {
            Enter(Plan.States[0], 0, fade: 0);
        }
    }

    public void Step(float seconds)
    {
        Begin();
        if (_state is not { } state)
        {
            return;
        }

        var before = _time;
        seconds *= state.Speed * (float)(state.SpeedBy is { } by ? animator.Values[by.Index] : 1);
        _time = state.TimeBy is { } moment ? animator.Values[moment.Index] : _time + seconds;
        _sinceEntry += seconds;
        if (!Hear(state))
        {
            return;
        }

        if (FindTransition(state, before) is { } transition)
        {
            // Values stay as a state leaves them, so a finished state has to show its end, even after a long frame.
            if (!state.Loops && _time >= state.Length)
            {
                Show(state);
                if (_state != state)
                {
                    return;
                }
            }

            foreach (var condition in transition.Conditions)
            {
                if (condition.Parameter.Kind == AnimatorParameterKind.Trigger)
                {
                    animator.Values[condition.Parameter.Index] = 0;
                }
            }

            // Only a state that ended within this step passes on the remaining time.
            var over = transition.After == float.PositiveInfinity && !state.Loops && before < state.Length
                ? Math.Max(0, _time - state.Length)
                : 0;
            Enter(transition.Target, over, transition.Fade, isJump: false);
        }
        else
        {
            Show(state);
        }
    }

    /// <param name="isJump">Skips the actions before the given time.</param>
    public void Enter(StatePlan state, double time, float fade, bool isJump = true)
    {
        if (_state is { } old && !DoAll(old, old.OnLeave))
        {
            return;
        }

        time = state.TimeBy is { } moment ? animator.Values[moment.Index] : time;
        (_state, _time, _sinceEntry, _fade, _settled) = (state, time, 0, fade, false);
        _heard = isJump && time > 0 ? time : -1;
        foreach (var track in state.Tracks)
        {
            if (fade > 0)
            {
                animator.Value(track.Target)?.BeginFade();
            }
            else
            {
                animator.Value(track.Target)?.Forget();
            }
        }

        if (state.Rests)
        {
            RestOthers(state);
        }

        if (DoAll(state, state.OnEnter) && Hear(state))
        {
            Show(state);
        }
    }

    private TransitionPlan? FindTransition(StatePlan state, double before)
    {
        foreach (var transition in Plan.FromAny)
        {
            // Without a trigger the state would re-enter itself in every step.
            if ((transition.Target != state || transition.UsesTrigger) && Counts(transition, state, before))
            {
                return transition;
            }
        }

        foreach (var transition in state.Transitions)
        {
            if (Counts(transition, state, before))
            {
                return transition;
            }
        }

        return null;
    }

    private bool Counts(TransitionPlan transition, StatePlan state, double before)
    {
        var due = transition.After switch
        {
            null => true,
            float.PositiveInfinity when state.Loops => Round(state, _time) > Round(state, before),
            float.PositiveInfinity => _time + Hair >= state.Length,
            { } after => _time + Hair >= after,
        };
        if (!due)
        {
            return false;
        }

        foreach (var condition in transition.Conditions)
        {
            if (!condition.Holds(animator.Values))
            {
                return false;
            }
        }

        return true;
    }

    /// <summary>Runs the timed actions due since the last call. False when one of them changed the state.</summary>
    private bool Hear(StatePlan state)
    {
        if (state.Timed.Count == 0)
        {
            return true;
        }

        var (from, to) = (_heard, _time + Hair);
        _heard = to;
        for (var round = state.Loops ? Round(state, Math.Max(0, from)) : 0; round == 0 || round * state.Length <= to; round++)
        {
            foreach (var (time, action) in state.Timed)
            {
                var due = time + (round * state.Length);
                if (due > from && due <= to && !Do(state, action))
                {
                    return false;
                }
            }

            if (!state.Loops)
            {
                break;
            }
        }

        return true;
    }

    private bool DoAll(StatePlan state, List<ActionPlan> actions)
    {
        foreach (var action in actions)
        {
            if (!Do(state, action))
            {
                return false;
            }
        }

        return true;
    }

    /// <summary>Runs an action. False when it changed the state, by hiding the node or playing another state.</summary>
    private bool Do(StatePlan state, ActionPlan action)
    {
        animator.Do(action);
        return _state == state;
    }

    private void Show(StatePlan state)
    {
        if (_settled)
        {
            return;
        }

        var part = _fade > 0 ? Math.Min(1, _sinceEntry / _fade) : 1;
        var time = state.Loops && _time > state.Length + Hair ? _time - (Round(state, _time) * state.Length) : _time;
        _settled = !state.Loops && state.TimeBy is null && _time >= state.Length && part >= 1;
        foreach (var track in state.Tracks)
        {
            if (animator.Value(track.Target) is { } value)
            {
                var to = track.At((float)time);
                value.Write(part < 1 && !animator.File!.Targets[track.Target].Switches ? value.Faded(to, part) : to);
                if (_state != state)
                {
                    return;
                }
            }
        }
    }

    private void RestOthers(StatePlan state)
    {
        foreach (var target in state.OthersMoved)
        {
            animator.Value(target)?.Rest();
        }
    }

    private static int Round(StatePlan state, double time) => (int)((time + Hair) / state.Length);
}
