using Quillmoor.Engine;
using Quillmoor.Game;
using Quillmoor.Workbench;

namespace Quillmoor.Benchmarks;

/// <summary>
/// Measures the window with the ranking of 10,000 players: its frames at rest, and while scrolling from one end to the other.
/// </summary>
internal static class RankingWindowBenchmark
{
    private const int Rivals = 10_000;
    private const int Frames = 100;

    public static void Run()
    {
        using var drawn = new DrawnGame();
        var game = drawn.Game;
        game.BringRivals(Rivals);
        game.Open(nameof(AppManager.eScene.MenuCube));
        Scene_MenuCube.Instance.ClickRanking();
        var window = Scene_MenuCube.Instance.GetPopupNode().GetBelow<Menu_RankingWindow>();
        game.Until(() => window.m_List.Node.AllBelow<Menu_RankingContent>().Count() > 1, "the ranking");
        game.Frames(100);
        drawn.Draw();
        var view = window.m_List.Get<ScrollView>();
        Console.WriteLine($"The ranking of {Rivals} players; a frame has {1000 * OfflineGame.FrameTime:0} ms");
        FrameTimes.PrintHead();
        FrameTimes.Measure("at rest", drawn, Frames);

        // There and back again, one row per frame.
        FrameTimes.Measure("scrolling", drawn, Frames, frame => view.VerticalPosition = MathF.Abs(1 - (2f * frame / Frames)));
    }
}
