using Quillmoor.Game;
using Quillmoor.Workbench;

namespace Quillmoor.Benchmarks;

/// <summary>Measures the CPU time of the idle home screen's frames on all cores, because players leave the game open there.</summary>
internal static class HomeBenchmark
{
    private const int WarmUp = 90;
    private const int Frames = 300;

    public static void Run()
    {
        using var drawn = new DrawnGame();
        drawn.Game.Open(nameof(AppManager.eScene.MenuCube));
        var (trees, drawings) = (new List<double>(), new List<double>());
        for (var i = 0; i < WarmUp + Frames; i++)
        {
            var start = Environment.CpuUsage.TotalTime;
            drawn.Game.Frames(1);
            var stepped = Environment.CpuUsage.TotalTime;
            drawn.DrawToEnd();
            if (i >= WarmUp)
            {
                trees.Add((stepped - start).TotalMilliseconds);
                drawings.Add((Environment.CpuUsage.TotalTime - stepped).TotalMilliseconds);
            }
        }

        Console.WriteLine($"{Frames} frames at {1 / OfflineGame.FrameTime:0} a second take {(trees.Sum() + drawings.Sum()) / Frames / 10 / OfflineGame.FrameTime:0} % of a core");
        Console.WriteLine($"scene tree {trees.Average():0.00} ms, drawing {drawings.Average():0.00} ms");
    }
}
