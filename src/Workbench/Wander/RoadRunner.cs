using System.Diagnostics;

namespace Quillmoor.Workbench;

/// <summary>Walks roads, each in a process of its own: nothing of one is left when the next begins.</summary>
internal static class RoadRunner
{
    /// <summary>The last deeds mostly suffice, so the shortest ends are tried first.</summary>
    private static readonly int[] Ends = [3, 6, 12, 25, 50, 100, 200];

    /// <summary>Half an hour of the game takes some seconds.</summary>
    private static readonly TimeSpan LongestRoad = TimeSpan.FromMinutes(10);

    /// <summary>Spent on cutting a road short.</summary>
    private static readonly TimeSpan Patience = TimeSpan.FromMinutes(3);

    /// <param name="file">Gets the road.</param>
    /// <param name="options">Of ./dev wander.</param>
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

    /// <summary>Cuts away what a road's fault doesn't need.</summary>
    /// <returns>None when the fault doesn't come again.</returns>
    public static Road Shorten(Road road, string file)
    {
        var start = Stopwatch.GetTimestamp();
        var found = Ends.Where(end => end < road.Deeds.Count)
            .Select(end => Try([.. road.Deeds.TakeLast(end)]))
            .FirstOrDefault(shorter => shorter is not null)
            ?? Try(road.Deeds);
        for (var part = found?.Deeds.Count / 2 ?? 0; part > 0; part /= 2)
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

        Road Try(IReadOnlyList<string> deeds)
        {
            (road with { Deeds = deeds }).Write(file);
            var other = Run(file, $"road={file}");
            return other.Kind == road.Kind ? other : null;
        }
    }
}
