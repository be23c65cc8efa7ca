using System.Diagnostics;

namespace Quillmoor.Workbench;

/// <summary>Runs roads, each in a separate process, so that no state is left for the next one.</summary>
internal static class RoadRunner
{
    /// <summary>Numbers of last deeds to try first, as these are usually enough to reproduce the fault.</summary>
    private static readonly int[] Ends = [3, 6, 12, 25, 50, 100, 200];

    /// <summary>A generous timeout: half an hour of game time takes some seconds.</summary>
    private static readonly TimeSpan LongestRoad = TimeSpan.FromMinutes(10);

    /// <summary>Time limit for shortening a road.</summary>
    private static readonly TimeSpan Patience = TimeSpan.FromMinutes(3);

    /// <param name="file">The file for the road.</param>
    /// <param name="options">Options of ./dev wander.</param>
    public static Road Run(string file, params string[] options)
    {
        using var process = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, ["wander", .. options, $"result={file}"])
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        })!;
        process.OutputDataReceived += (_, _) => { };
        process.ErrorDataReceived += (_, _) => { };
        process.BeginOutputReadLine();
        process.BeginErrorReadLine();
        if (!process.WaitForExit(LongestRoad))
        {
            process.Kill();
            process.WaitForExit();
        }

        return Road.Read(file);
    }

    /// <summary>Removes the deeds that aren't needed to reproduce a road's fault.</summary>
    /// <returns>Null when the fault can't be reproduced.</returns>
    public static Road? Shorten(Road road, string file)
    {
        var start = Stopwatch.GetTimestamp();
        var found = Ends.Where(end => end < road.Deeds.Count)
            .Select(end => Try([.. road.Deeds.TakeLast(end)]))
            .FirstOrDefault(shorter => shorter is not null)
            ?? Try(road.Deeds);
        for (var part = found?.Deeds.Count / 2 ?? 0; found is not null && part > 0; part /= 2)
        {
            for (var from = 0; from < found.Deeds.Count && Stopwatch.GetElapsedTime(start) < Patience;)
            {
                if (Try([.. found.Deeds.Take(from), .. found.Deeds.Skip(from + part)]) is { } shorter)
                {
                    found = shorter;
                }
                else
                {
                    from += part;
                }
            }
        }

        return found;

        Road? Try(IReadOnlyList<string> deeds)
        {
            (road with { Deeds = deeds }).Write(file);
            var other = Run(file, $"road={file}");
            return other.Kind == road.Kind ? other : null;
        }
    }
}
