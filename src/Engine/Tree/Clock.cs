using System.Diagnostics;

namespace Quillmoor.Engine;

/// <summary>The separate clocks: frame time, game time since the start, real time since the start, and the fixed step.</summary>
public sealed class Clock
{
    /// <summary>Length of a fixed step in seconds.</summary>
    public const double FixedStep = 0.033;

    /// <summary>Upper limit for the frame time after a stall.</summary>
    private const double LongestFrame = 1.0 / 3;

    /// <summary>Missed fixed steps are caught up on only this far, for example after the computer slept.</summary>
    private const double MostMadeUp = 60;

    private readonly long _start = Stopwatch.GetTimestamp();
    private double _owed;
    private double _elapsed;

    /// <summary>Scaled duration of this frame in seconds.</summary>
    public float Delta { get; private set; }

    /// <summary>Game time: the sum of all frame times. In a game that stays open for weeks, a float would lose single frames.</summary>
    public double Now { get; private set; }

    /// <summary>Real seconds since the start; also advances within a frame and while the game is paused.</summary>
    public double Real => HasOnlyFrames ? _elapsed : Stopwatch.GetElapsedTime(_start).TotalSeconds;

    /// <summary>Makes real time advance with the frames, for reproducible runs at any speed.</summary>
    public bool HasOnlyFrames { get; set; }

    public int Frame { get; private set; }

    /// <summary>Speed of game time. The fixed step keeps to real time.</summary>
    public float Scale { get; set; } = 1;

    /// <summary>The window's target frame rate.</summary>
    public int TargetFrameRate { get; set; } = 30;

    internal void Advance(double elapsed)
    {
        Frame++;
        _elapsed += elapsed;
        var delta = Math.Min(elapsed, LongestFrame) * Scale;
        Delta = (float)delta;
        Now += delta;
        _owed = Math.Min(_owed + elapsed, MostMadeUp);
    }

    internal bool TakeFixedStep()
    {
        // The tolerance makes 0.099 s three steps despite rounding.
        if (_owed + 1e-9 < FixedStep)
        {
            return false;
        }

        _owed -= FixedStep;
        return true;
    }
}
