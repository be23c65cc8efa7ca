using System.Collections;

namespace Quillmoor.Battle;

/// <summary>A running coroutine and what it waits for.</summary>
public sealed class CoroutineNode(IEnumerator routine)
{
    private float _waitsUntil;
    private CoroutineNode? _waitsFor;

    public bool IsFinished { get; private set; }

    internal bool IsDue(float time) => time >= _waitsUntil && _waitsFor is not { IsFinished: false };

    /// <summary>False after the last step.</summary>
    internal bool Step(float time)
    {
        IsFinished = !routine.MoveNext();
        if (IsFinished)
        {
            return false;
        }

        _waitsFor = routine.Current as CoroutineNode;
        _waitsUntil = time + routine.Current switch
        {
            null => 1,
            int seconds => seconds,
            float seconds => seconds,
            CoroutineNode => 0,
            var other => throw new InvalidOperationException($"CoroutineScheduler: Unexpected coroutine yield type: {other.GetType().Name}")
        };
        return true;
    }
}
