namespace Quillmoor.Engine;

/// <summary>A condition that a routine can wait for.</summary>
public abstract class Wait
{
    /// <summary>Continues after the frame has been drawn.</summary>
    public static Wait EndOfFrame { get; } = new UntilWait(static () => true);

    /// <summary>Continues after a delay in game time.</summary>
    public static Wait Seconds(float seconds) => new SecondsWait(seconds);

    /// <summary>Checks a condition once per frame, starting with the next one.</summary>
    public static Wait Until(Func<bool> condition) => new UntilWait(condition);

    public static Wait While(Func<bool> condition) => new UntilWait(() => !condition());

    internal virtual void Begin(Clock clock)
    {
    }

    internal abstract bool IsOver(Clock clock);

    private sealed class SecondsWait(float seconds) : Wait
    {
        private double _end;

        internal override void Begin(Clock clock) => _end = clock.Now + seconds;

        internal override bool IsOver(Clock clock) => clock.Now >= _end;
    }

    private sealed class UntilWait(Func<bool> condition) : Wait
    {
        internal override bool IsOver(Clock clock) => condition();
    }
}
