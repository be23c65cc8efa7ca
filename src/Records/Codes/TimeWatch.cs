using System.Diagnostics;

namespace Quillmoor.Records;

/// <summary>A stopwatch that logs how long something took.</summary>
public sealed class TimeWatch
{
    private long _startTime;

    public void Start() => _startTime = Stopwatch.GetTimestamp();

    /// <summary>Returns the seconds since the start, and logs them if there is a label.</summary>
    public float Stop(string label = "")
    {
        var seconds = (float)Stopwatch.GetElapsedTime(_startTime).TotalSeconds;
        if (label != "")
        {
            RecordContext.Log(FormattableString.Invariant($"{label}={seconds:0.000}"));
        }

        return seconds;
    }
}
