using System.Diagnostics;

namespace Quillmoor.Benchmarks;

/// <summary>Measures single frames and prints the times.</summary>
internal static class FrameTimes
{
    public static void PrintHead() => Console.WriteLine($"{"ms",-24}{"first",10}{"best",10}{"median",10}{"slowest",10}");

    /// <summary>
    /// Measures the game's steps in CPU time, which other programs hardly affect, and frames including drawing both in real time and in CPU
    /// time on all cores.
    /// </summary>
    /// <returns>The times including drawing.</returns>
    public static double[] Measure(string what, DrawnGame drawn, int frames, Action<int>? before = null)
    {
        var (steps, all, cores) = (new double[frames], new double[frames], new double[frames]);
        for (var i = 0; i < frames; i++)
        {
            before?.Invoke(i);
            var start = Stopwatch.GetTimestamp();
            var work = Environment.CpuUsage.TotalTime;
            drawn.Game.Frames(1);
            steps[i] = (Environment.CpuUsage.TotalTime - work).TotalMilliseconds;
            drawn.DrawToEnd();
            all[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            cores[i] = (Environment.CpuUsage.TotalTime - work).TotalMilliseconds;
        }

        Print($"{what}, steps", steps);
        Print($"{what}, with drawing", all);
        Print($"{what}, on all cores", cores);
        return all;
    }

    public static void Print(string what, IReadOnlyList<double> times)
    {
        var sorted = times.Order().ToArray();
        Console.WriteLine($"{what,-24}{times[0],10:0.00}{sorted[0],10:0.00}{sorted[times.Count / 2],10:0.00}{sorted[^1],10:0.00}");
    }
}
