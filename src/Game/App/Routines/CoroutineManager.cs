using System.Collections;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>
/// Runs many small routines for up to 10 ms per frame, so that loads made of many steps finish quickly without stalling it. A routine that
/// yields a running task isn't stepped until that has completed, because polling would use up the time.
/// </summary>
[StepOrder(StepOrders.RoutineRunner)]
public sealed class CoroutineManager : Component
{
    private const double TargetTime = 0.01;

    /// <summary>Replaces the time limit when the clock only advances between frames.</summary>
    private const int StepsOfFrame = 200;

    private readonly OrderedDictionary<Guid, IEnumerator> _iteratorList = [];
    private readonly Queue<KeyValuePair<Guid, IEnumerator>> _pass = new();
    private double _start;
    private int _steps;

    public bool IsBusy => _iteratorList.Count > 0;

    public int GetBusyNum() => _iteratorList.Count;

    public Guid AddCoroutine(IEnumerator routine)
    {
        var id = Guid.NewGuid();
        _iteratorList.Add(id, routine);
        return id;
    }

    public Guid AddAction(Action action)
    {
        return AddCoroutine(Once());

        IEnumerator Once()
        {
            action();
            yield return null;
        }
    }

    public void RemoveCoroutine(Guid id) => _iteratorList.Remove(id);

    public void StopAllCoroutine()
    {
        _iteratorList.Clear();
        _pass.Clear();
    }

    protected override void OnStep()
    {
        // A pass that exceeded its time keeps its start, so the rest of it continues with one routine per frame.
        _steps = 0;
        if (_pass.Count == 0)
        {
            _start = Time.Real;
        }

        while (_pass.Count > 0 || IsBusy)
        {
            if (_pass.Count == 0 && !BeginPass())
            {
                return;
            }

            var (id, routine) = _pass.Dequeue();
            Step(id, routine);
            if (World.Clock.HasOnlyFrames ? ++_steps == StepsOfFrame : Time.Real - _start > TargetTime)
            {
                return;
            }
        }
    }

    private static bool IsWaiting(IEnumerator routine) => routine.Current is Task { IsCompleted: false };

    /// <summary>False when all routines are waiting for tasks that don't complete within this frame's time.</summary>
    private bool BeginPass()
    {
        var left = TargetTime - (Time.Real - _start);
        if (left > 0 && _iteratorList.Values.All(IsWaiting))
        {
            if (World.Clock.HasOnlyFrames)
            {
                return false;
            }

            Task.WaitAny([.. _iteratorList.Values.Select(routine => (Task)routine.Current)], TimeSpan.FromSeconds(left));
        }

        foreach (var entry in _iteratorList.Where(entry => !IsWaiting(entry.Value)))
        {
            _pass.Enqueue(entry);
        }

        return _pass.Count > 0;
    }

    /// <summary>
    /// Skips routines that were removed since the pass began. One that fails is removed, because scenes would wait for it.
    /// </summary>
    private void Step(Guid id, IEnumerator routine)
    {
        if (!_iteratorList.ContainsKey(id))
        {
            return;
        }

        try
        {
            if (!routine.MoveNext())
            {
                _iteratorList.Remove(id);
            }
        }
        catch (Exception error)
        {
            _iteratorList.Remove(id);
            Log.Error("A queued load failed", error);
        }
    }
}
