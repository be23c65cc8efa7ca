using System.Collections;

namespace Quillmoor.Engine;

/// <summary>
/// A coroutine: an iterator stepped on the main thread. It may yield null (continue in the next frame), a <see cref="Wait"/>, another
/// iterator (run it to its end first) or another routine (wait for it).
/// </summary>
public sealed class Routine
{
    private readonly Stack<IEnumerator> _stack = new();
    private object? _waitingFor;

    internal Routine(Component owner, IEnumerator steps, int frame)
    {
        Owner = owner;
        StartedInFrame = frame;
        _stack.Push(steps);
    }

    public bool IsRunning { get; private set; } = true;

    /// <summary>Whether it was ended by an exception.</summary>
    public bool HasFailed { get; private set; }

    internal Component Owner { get; }

    internal int StartedInFrame { get; }

    internal bool WaitsForEndOfFrame => ReferenceEquals(_waitingFor, Wait.EndOfFrame);

    public void Stop()
    {
        if (!IsRunning)
        {
            return;
        }

        IsRunning = false;
        foreach (var steps in _stack)
        {
            (steps as IDisposable)?.Dispose();
        }
    }

    /// <summary>Runs up to the next wait.</summary>
    internal void Step(Clock clock)
    {
        try
        {
            if (_waitingFor is not Routine { IsRunning: true } && (_waitingFor is not Wait wait || wait.IsOver(clock)))
            {
                Advance(clock);
            }
        }
        catch (Exception error)
        {
            HasFailed = true;
            World.Report(Owner, error);
            World.Guard(Owner, _ => Stop());
        }
    }

    private void Advance(Clock clock)
    {
        while (IsRunning)
        {
            if (!_stack.Peek().MoveNext())
            {
                // If the routine stopped itself, Stop takes care of the stack.
                if (!IsRunning)
                {
                    return;
                }

                _stack.Pop();
                if (_stack.Count == 0)
                {
                    IsRunning = false;
                    return;
                }

                continue;
            }

            _waitingFor = _stack.Peek().Current;
            if (_waitingFor is IEnumerator inner)
            {
                _stack.Push(inner);
                _waitingFor = null;
                continue;
            }

            (_waitingFor as Wait)?.Begin(clock);
            return;
        }
    }
}
