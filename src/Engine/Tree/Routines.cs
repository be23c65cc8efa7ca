using System.Collections;

namespace Quillmoor.Engine;

/// <summary>All running routines, stepped once per frame in the order in which they were started.</summary>
public sealed class Routines
{
    private readonly List<Routine> _running = [];

    internal Routine Start(Component owner, IEnumerator steps)
    {
        var clock = owner.Node.World.Clock;
        var routine = new Routine(owner, steps, clock.Frame);
        if (owner.IsDestroyed)
        {
            routine.Stop();
            return routine;
        }

        _running.Add(routine);
        routine.Step(clock);
        return routine;
    }

    internal void StopAll(Component owner)
    {
        for (var i = 0; i < _running.Count; i++)
        {
            if (_running[i].Owner == owner)
            {
                _running[i].Stop();
            }
        }
    }

    internal void Step(Clock clock)
    {
        _running.RemoveAll(static r => !r.IsRunning);
        var count = _running.Count;
        for (var i = 0; i < count; i++)
        {
            // Routines started during this frame have already run up to their first wait.
            var routine = _running[i];
            if (routine.IsRunning && !routine.WaitsForEndOfFrame && routine.StartedInFrame < clock.Frame)
            {
                routine.Step(clock);
            }
        }
    }

    internal void StepEndOfFrame(Clock clock)
    {
        var count = _running.Count;
        for (var i = 0; i < count; i++)
        {
            if (_running[i].IsRunning && _running[i].WaitsForEndOfFrame)
            {
                _running[i].Step(clock);
            }
        }
    }
}
