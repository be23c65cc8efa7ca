using System.Diagnostics;

namespace Quillmoor.Engine;

/// <summary>The clocks, kept apart: frame time, game time since the start, real time since the start, and the fixed step.</summary>
public sealed class Clock
{
    /// <summary>Length of a fixed step in seconds.</summary>
    public const double FixedStep = 0.033;

    /// <summary>A longer frame, after a stall, counts as this much for everything that moves by frame time.</summary>
    private const double LongestFrame = 1.0 / 3;

    /// <summary>Missed steps are made up, but not a night in which the computer slept.</summary>
    private const double MostMadeUp = 60;

    private readonly long _start = Stopwatch.GetTimestamp();
    private double _owed;
    private double _elapsed;

    /// <summary>Seconds that this frame stands for, scaled.</summary>
    public float Delta { get; private set; }

    /// <summary>Game time: the sum of all frame times.</summary>
    public float Now => (float)ExactNow;

    /// <summary>Real seconds since the start; goes on within a frame and whatever the game does.</summary>
    public double Real => HasOnlyFrames ? _elapsed : Stopwatch.GetElapsedTime(_start).TotalSeconds;

    /// <summary>Real time passes with the frames, too: for whoever steps them faster and wants the same every time.</summary>
    public bool HasOnlyFrames { get; set; }

    public int Frame { get; private set; }

    /// <summary>How fast game time runs. The fixed step keeps to real time.</summary>
    public float Scale { get; set; } = 1;

    /// <summary>Frames a second that the window aims at.</summary>
    public int TargetFrameRate { get; set; } = 30;

    internal double ExactNow { get; private set; }

    internal void Advance(double elapsed)
    {
        Frame++;
        _elapsed += elapsed;
        var delta = Math.Min(elapsed, LongestFrame) * Scale;
        Delta = (float)delta;
        ExactNow += delta;
        _owed = Math.Min(_owed + elapsed, MostMadeUp);
    }

    internal bool TakeFixedStep()
    {
        // A hair of tolerance, so that 0.099 s are three steps whatever the rounding.
        if (_owed + 1e-9 < FixedStep)
        {
            return false;
        }

        _owed -= FixedStep;
        return true;
    }
}
