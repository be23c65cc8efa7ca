using System.Diagnostics;
using System.Globalization;

namespace Quillmoor.Workbench;

/// <summary>Lets careless players wander, and tells what they found.</summary>
internal static class WanderCommand
{
    /// <summary>Spent on cutting a road short.</summary>
    private static readonly TimeSpan Patience = TimeSpan.FromMinutes(1);

    /// <param name="options">
    /// hours=1 of game time in all, minutes=30 of each road, seed=1 of the first, player=new for one kind alone; folder=FOLDER gets the roads to
    /// the faults, with pictures, and the counts of several who wander at once; what has a road there is known, and told no more; road=FILE walks one of those roads again
    /// </param>
    /// <returns>Whether all went well.</returns>
    public static bool Run(DevOptions options)
    {
        if (options.Get("road", "") is { Length: > 0 } file)
        {
            var fault = Road.Read(File.ReadAllLines(file)).Repeat(Path.ChangeExtension(file, ".png")).Fault;
            Console.WriteLine(fault ?? "Nothing is wrong there any more.");
            return fault is null;
        }

        var folder = Directory.CreateDirectory(options.Get("folder", "build/wander")).FullName;
        var (hours, minutes, seed) = (Number(options, "hours", "1"), Number(options, "minutes", "30"), (int)Number(options, "seed", "1"));
        var players = PlayerKind.All.Where(player => player.Name == options.Get("player", player.Name)).ToArray();
        var (reach, faults, start) = (new Reach(folder), 0, Stopwatch.GetTimestamp());
        for (var played = 0.0; played < hours * 3600; seed++)
        {
            var road = Road.Wander(players[seed % players.Length], seed, minutes * 60, reach);
            played += road.Length;
            reach.Share();
            Console.WriteLine(string.Create(
                CultureInfo.InvariantCulture,
                $"{road.Player.Name} {seed}: {road.Length / 60:0} minutes; {played / 3600:0.0} hours so far, {played / Stopwatch.GetElapsedTime(start).TotalSeconds:0} times as fast as a clock"));
            if (road.Fault is not null && !Directory.GetFiles(folder, "*.road").Any(known => File.ReadLines(known).First() == Road.KindOf(road.Fault)))
            {
                faults++;
                Tell(road, Path.Combine(folder, $"{road.Player.Name}-{seed}.road"));
            }
        }

        Console.WriteLine(reach.Report());
        return faults == 0;
    }

    private static void Tell(Road road, string file)
    {
        Console.WriteLine($"FAULT {road.Fault}");
        File.WriteAllLines(file, road.Write());
        var shorter = road.Shorten(Patience);
        Console.WriteLine(shorter is null ? "  It didn't come again on the same road." : $"  ./dev wander road={file}");
        File.WriteAllLines(file, (shorter ?? road).Write());
        shorter?.Repeat(Path.ChangeExtension(file, ".png"));
        foreach (var deed in (shorter ?? road).Deeds.TakeLast(20))
        {
            Console.WriteLine($"    {deed}");
        }
    }

    private static double Number(DevOptions options, string name, string fallback) =>
        double.Parse(options.Get(name, fallback), CultureInfo.InvariantCulture);
}
