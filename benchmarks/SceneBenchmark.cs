using System.Diagnostics;
using Quillmoor.Battle;
using Quillmoor.Game;
using Quillmoor.Workbench;

namespace Quillmoor.Benchmarks;

/// <summary>The real battle with 60 fighting units: measures the simulation, the scene tree and the drawing per frame.</summary>
internal static class SceneBenchmark
{
    private const int Units = 60;
    private const int WarmUp = 300;
    private const int Frames = 600;
    private const int Battles = 10;

    public static void Run()
    {
        using var drawn = new DrawnGame();
        MeasureFrames(drawn);
        MeasureLeftovers(drawn.Game);
    }

    private static void MeasureFrames(DrawnGame drawn)
    {
        var game = drawn.Game;
        var battle = new TickTime();
        Open(game);
        while (!Scene_Battle.Instance.Context.IsBattle)
        {
            game.Frames(1);
        }

        PracticeBattle.AddCrowd(Units);
        Scene_Battle.Instance.m_SimpleSyncManager.RegisterISimpleSyncBehaviour(battle);
        for (var i = 0; i < WarmUp; i++)
        {
            game.Frames(1);
            drawn.DrawToEnd();
        }

        var (ticks, trees, drawings) = (new double[Frames], new double[Frames], new double[Frames]);
        var bytes = GC.GetAllocatedBytesForCurrentThread();
        var work = Environment.CpuUsage.TotalTime;
        for (var i = 0; i < Frames; i++)
        {
            battle.Milliseconds = 0;
            var start = Stopwatch.GetTimestamp();
            game.Frames(1);
            var stepped = Stopwatch.GetTimestamp();
            drawn.DrawToEnd();
            ticks[i] = battle.Milliseconds;
            trees[i] = Stopwatch.GetElapsedTime(start, stepped).TotalMilliseconds - battle.Milliseconds;
            drawings[i] = Stopwatch.GetElapsedTime(stepped).TotalMilliseconds;
        }

        bytes = (GC.GetAllocatedBytesForCurrentThread() - bytes) / Frames;
        work = Environment.CpuUsage.TotalTime - work;
        var left = Scene_Battle.Instance.Context.Players.Sum(player => player.m_BattleUnitList.Count);
        Console.WriteLine($"{left} units that fight, {Frames} frames, {bytes} bytes a frame");
        Console.WriteLine($"{work.TotalMilliseconds / Frames:0.0} ms of CPU time per frame on all cores, independent of other programs");
        Console.WriteLine($"{"",-12}{"best ms",10}{"median ms",12}{"slow ms",10}");
        Print("battle", ticks);
        Print("scene tree", trees);
        Print("drawing", drawings);
        Print("all", [.. ticks.Select((tick, i) => tick + trees[i] + drawings[i])]);
    }

    private static void MeasureLeftovers(OfflineGame game)
    {
        for (var i = 0; i <= Battles; i++)
        {
            Open(game);
            game.Frames(WarmUp * 4);
            if (i is 0 or Battles / 2 or Battles)
            {
                GC.Collect();
                var nodes = game.World.ActiveScene.Roots.Sum(root => root.SelfAndBelow().Count());
                Console.WriteLine($"after {i + 1} battles: {GC.GetTotalMemory(true) / 1e6:0.0} MB, {nodes} nodes");
            }
        }
    }

    private static void Open(OfflineGame game)
    {
        AppManager.GameData.Battle = new ChosenBattle(PracticeBattle.Make("play=auto"));
        game.Open("Battle");
    }

    private static void Print(string name, double[] times)
    {
        var sorted = times.Order().ToArray();
        Console.WriteLine($"{name,-12}{sorted[0],10:0.00}{sorted[Frames / 2],12:0.00}{sorted[Frames * 99 / 100],10:0.00}");
    }

    /// <summary>Measures each tick from start to end.</summary>
    private sealed class TickTime : ISimpleSyncBehaviour
    {
        private long _start;

        public double Milliseconds { get; set; }

        public void OnSyncedUpdate() => _start = Stopwatch.GetTimestamp();

        public void OnAlwaysUpdate() => Milliseconds += Stopwatch.GetElapsedTime(_start).TotalMilliseconds;
    }
}
