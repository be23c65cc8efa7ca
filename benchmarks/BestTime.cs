using System.Diagnostics;

namespace Quillmoor.Benchmarks;

internal static class BestTime
{
    /// <summary>Microseconds of the fastest run, which is the least affected by other programs.</summary>
    public static double Of(Action work, int runs)
    {
        var best = double.MaxValue;
        for (var i = 0; i < runs; i++)
        {
            var start = Stopwatch.GetTimestamp();
            work();
            best = Math.Min(best, Stopwatch.GetElapsedTime(start).TotalMicroseconds);
        }

        return best;
    }
}
