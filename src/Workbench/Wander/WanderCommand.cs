using System.Diagnostics;
using System.Globalization;

namespace Quillmoor.Workbench;

/// <summary>Lets simulated careless players use the game, and reports the faults they find.</summary>
internal static class WanderCommand
{
    /// <summary>Extensions of the files for roads that led to a fault, and for those in progress.</summary>
    private const string Found = ".road";
    private const string Walked = ".walk";

    /// <param name="options">
    /// hours=1 of game time in total, minutes=30 per road, seed=1 for the first, player=new for a single kind; folder=FOLDER receives the
    /// roads to the faults, with pictures, and the counts of all parallel runs: faults with a road there are known and not reported again.
    /// road=FILE repeats one of those roads; result=FILE receives the road of a single player, which has to be named
    /// </param>
    /// <returns>Whether there were no faults.</returns>
    public static bool Run(DevOptions options)
    {
        var folder = Directory.CreateDirectory(options.Get("folder", "build/wander")).FullName;
        var minutes = options.Get("minutes", "30");
        var seed = int.Parse(options.Get("seed", "1"), CultureInfo.InvariantCulture);
        var player = options.Get("player", "");
        if (options.Get("road", "") is { Length: > 0 } known)
        {
            var result = options.Get("result", known);
            Road.Read(known).Repeat(result, result == known ? Path.ChangeExtension(known, ".png") : null);
            Console.WriteLine(Road.Read(result).End);
            return Road.Read(result).WhatWentWrong is null;
        }

        if (options.Get("result", "") is { Length: > 0 } file)
        {
            var reach = new Reach(folder);
            Road.Wander(PlayerKind.All.Single(kind => kind.Name == player), seed, Number(minutes), reach, file);
            reach.Share();
            Console.WriteLine(Road.Read(file).End);
            return Road.Read(file).WhatWentWrong is null;
        }

        var (faults, start) = (0, Stopwatch.GetTimestamp());
        for (var played = 0.0; played < Number(options.Get("hours", "1")); seed++)
        {
            var name = player == "" ? PlayerKind.All[seed % PlayerKind.All.Count].Name : player;
            var place = Path.Combine(folder, $"{name}-{seed}");
            var road = RoadRunner.Run(place + Walked, $"player={name}", $"seed={seed}", $"minutes={minutes}", $"folder={folder}");
            played += road.Minutes / 60;
            Console.WriteLine(string.Create(
                CultureInfo.InvariantCulture,
                $"{road.Who}: {played:0.0} hours so far, {played * 3600 / Stopwatch.GetElapsedTime(start).TotalSeconds:0} times real time"));
            if (road.WhatWentWrong is not null && !Directory.GetFiles(folder, "*" + Found).Any(file => Road.Read(file).Kind == road.Kind))
            {
                faults++;
                road.Write(place + Found);
                Tell(road, place);
            }

            File.Delete(place + Walked);
        }

        using var game = new OfflineGame();
        Console.WriteLine(new Reach(folder).Report());
        return faults == 0;
    }

    private static void Tell(Road road, string place)
    {
        Console.WriteLine(road.End);
        var shorter = RoadRunner.Shorten(road, place + Walked);
        (shorter ?? road).Write(place + Found);
        Console.WriteLine(shorter is null ? $"  The same steps don't reproduce it: {place}{Found}" : $"  ./dev wander road={place}{Found}");
        foreach (var deed in (shorter ?? road).Deeds.TakeLast(20))
        {
            Console.WriteLine($"    {deed}");
        }
    }

    private static double Number(string text) => double.Parse(text, CultureInfo.InvariantCulture);
}
