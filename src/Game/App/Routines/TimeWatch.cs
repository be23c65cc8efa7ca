using System.Globalization;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>A stopwatch for the log.</summary>
public sealed class TimeWatch
{
    private double m_startTime;

    public void Start() => m_startTime = Time.Real;

    /// <summary>Seconds since the start; logged when a label is given.</summary>
    public float Stop(string label)
    {
        var seconds = (float)(Time.Real - m_startTime);
        if (!string.IsNullOrEmpty(label))
        {
            Log.Info(string.Create(CultureInfo.InvariantCulture, $"{label}={seconds}"));
        }

        return seconds;
    }
}
