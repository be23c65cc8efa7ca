using System.Diagnostics;
using Quillmoor.Engine;

namespace Quillmoor.Benchmarks;

/// <summary>Compares a frame of a full battle with the same frame drawn by a bare loop.</summary>
internal static class DrawBenchmark
{
    private const int Width = (int)ReferenceScreen.Width;
    private const int Height = (int)ReferenceScreen.Height;
    private const int WarmUp = 60;
    private const int Frames = 300;

    /// <param name="picture">File for a picture of the measured frame, or null.</param>
    public static void Run(string? picture)
    {
        GraphicsContext.StartWithoutDisplay();
        var context = GraphicsContext.Shown("Benchmark", Width, Height);
        var scene = new BattleScene();
        if (picture is not null)
        {
            Snapshot.Save(scene.World, picture);
        }

        BareLoop? loop = null;
        var batch = context.Renderer.Batch;
        void Record() => loop = new BareLoop(batch);
        batch.Sending += Record;
        context.Renderer.Draw(scene.World, Width, Height);
        batch.Sending -= Record;

        // Alternating, so that other load on the machine affects both equally.
        var engine = new Series("engine", () =>
        {
            scene.World.Frame(1.0 / 30);
            scene.Step();
            context.Renderer.Draw(scene.World, Width, Height);
        });
        var bare = new Series("bare loop", loop!.Draw);
        for (var i = 0; i < WarmUp + Frames; i++)
        {
            engine.Run(context.Renderer.Finish, counts: i >= WarmUp);
            bare.Run(context.Renderer.Finish, counts: i >= WarmUp);
        }

        Console.WriteLine($"60 animated figures and 300 interface nodes, {Width} x {Height}, {Frames} frames");
        Console.WriteLine($"{"",-12}{"best ms",10}{"median ms",12}{"bytes",8}");
        engine.Print();
        bare.Print();
        Console.WriteLine($"{"ratio",-12}{engine.Best / bare.Best,10:0.00}{engine.Median / bare.Median,12:0.00}");
    }

    private sealed class Series(string name, Action draw)
    {
        private readonly double[] _times = new double[Frames];
        private long _bytes;
        private int _count;

        public double Best => _times.Min();

        public double Median => _times.Order().ElementAt(Frames / 2);

        public void Run(Action finish, bool counts)
        {
            var bytes = GC.GetAllocatedBytesForCurrentThread();
            var start = Stopwatch.GetTimestamp();
            draw();
            finish();
            if (counts)
            {
                _times[_count++] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
                _bytes += GC.GetAllocatedBytesForCurrentThread() - bytes;
            }
        }

        public void Print() => Console.WriteLine($"{name,-12}{Best,10:0.00}{Median,12:0.00}{_bytes / Frames,8}");
    }
}
