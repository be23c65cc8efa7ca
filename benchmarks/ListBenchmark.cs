using Quillmoor.Engine;
using Quillmoor.Game;
using Quillmoor.Records;
using Quillmoor.Workbench;

namespace Quillmoor.Benchmarks;

/// <summary>
/// A list of 2,000 players: the time to open it, compared with a bare loop that creates and fills the visible rows, and the frame times
/// while it scrolls and while it rests. Everything but the drawing is CPU time, which other programs hardly affect.
/// </summary>
internal static class ListBenchmark
{
    private const int Players = 2000;
    private const int Times = 20;
    private const int Frames = 300;

    /// <summary>A quick flick: at least one row per frame.</summary>
    private const float PixelsInFrame = 150;

    public static void Run()
    {
        using var drawn = new DrawnGame();
        var game = drawn.Game;
        var players = Enumerable.Range(1, Players)
            .Select(i => new T_USER_PROFILE { m_Emblem = 1 + (i % 3), m_DisplayName = $"Player {i}" })
            .ToArray();

        LongList list = null!;
        var rows = 0;
        Console.WriteLine($"{Players} players; a frame has {1000 * OfflineGame.FrameTime:0} ms");
        FrameTimes.PrintHead();
        Measure("open the list", () => list = Make(), () =>
        {
            list.Fill(players, (PlayerMark row, T_USER_PROFILE player) => row.Setup(player));
            rows = list.Node.AllBelow<PlayerMark>().Count() - 1;
        });
        Measure($"bare loop, {rows} rows", () => list = Make(), () =>
        {
            var model = list.Node.GetBelow<PlayerMark>();
            foreach (var player in players[..rows])
            {
                var row = model.Node.Copy(model.Node.Parent);
                row.Active = true;
                row.Get<PlayerMark>().Setup(player);
            }
        });

        list = Make();
        list.Fill(players, (PlayerMark row, T_USER_PROFILE player) => row.Setup(player));
        game.Frames(Frames);
        drawn.Draw();
        FrameTimes.Measure("at rest", drawn, Frames);
        var hidden = list.Get<ScrollView>().Content.Size.Y - list.Node.Size.Y;
        FrameTimes.Measure("scrolling", drawn, Frames, frame => list.Get<ScrollView>().VerticalPosition = 1 - (frame * PixelsInFrame / hidden));
    }

    private static LongList Make()
    {
        AppManager.GetPopupNode.DestroyChildren();
        return Menu_PopupWindowBase.CreatePrefab(AppManager.GetPopupNode, "ManyPlayers").GetBelow<LongList>();
    }

    private static void Measure(string what, Action before, Action work)
    {
        var times = new double[Times];
        for (var i = 0; i < Times; i++)
        {
            before();
            var start = Environment.CpuUsage.TotalTime;
            work();
            times[i] = (Environment.CpuUsage.TotalTime - start).TotalMilliseconds;
        }

        FrameTimes.Print(what, times);
    }
}
