using System.Collections.Concurrent;
using System.Diagnostics;
using System.Globalization;
using Quillmoor.Records;
using Quillmoor.Workbench;

namespace Quillmoor.Benchmarks;

/// <summary>Runs many battles over the relay with bad connections and checks that all players see the same battle, tick by tick.</summary>
internal static class TogetherBenchmark
{
    private const int Battles = 500;

    public static void Run(string? count)
    {
        MasterTables.Load(TableFiles.Read(ServerBenchmark.ContentFolder()).Tables);
        var battles = count is null ? Battles : int.Parse(count, CultureInfo.InvariantCulture);
        var (ticks, differences) = (0L, new ConcurrentBag<string>());
        var clock = Stopwatch.StartNew();
        Parallel.For(0, battles, seed =>
        {
            var trial = new RelayTrial(seed, people: seed % 5 == 4 ? 4 : 2);
            if (trial.Play() is { } difference)
            {
                differences.Add($"battle {seed}: {difference}");
            }

            Interlocked.Add(ref ticks, trial.Ticks);
        });
        foreach (var difference in differences)
        {
            Console.WriteLine(difference);
        }

        Console.WriteLine($"{battles - differences.Count} of {battles} battles were the same for all players, "
            + $"compared after each of {ticks} ticks, in {clock.Elapsed.TotalSeconds:0} s");
    }
}
