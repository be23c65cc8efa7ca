using Quillmoor.Engine;
using Quillmoor.Game;
using Quillmoor.Records;
using Quillmoor.Workbench;

namespace Quillmoor.Benchmarks;

/// <summary>
/// The friend window of a player with 200 friends and 2,000 timeline entries: the time until it shows them, and the frame times while the
/// timeline scrolls to its end and fetches page after page. The server runs in the same process but is counted separately. Everything is
/// CPU time, which other programs hardly affect, without drawing.
/// </summary>
internal static class FriendBenchmark
{
    private const int Friends = 200;
    private const int Deeds = 2000;
    private const int Times = 10;

    /// <summary>A quick flick: one row per frame.</summary>
    private const float PixelsInFrame = 200;

    /// <summary>Milliseconds spent in the server's rules.</summary>
    private static double _server;

    public static void Run()
    {
        using var game = new OfflineGame();
        game.Start(eLanguage.EN);
        game.BringFriends(Friends, Deeds);
        var rules = AppManager.Server.Rules;
        AppManager.Server.Rules = call =>
        {
            var start = Environment.CpuUsage.TotalTime;
            var answer = rules!(call);
            _server += (Environment.CpuUsage.TotalTime - start).TotalMilliseconds;
            return answer;
        };
        game.Open(nameof(AppManager.eScene.MenuCube));
        game.Frames(30);

        // The home prefetches data while players look around there.
        Thread.Sleep(TimeSpan.FromSeconds(1));
        Console.WriteLine($"{Friends} friends, {Deeds} deeds; a frame has {1000 * OfflineGame.FrameTime:0} ms");
        FrameTimes.PrintHead();

        var (opening, answering) = (new List<double>(), new List<double>());
        Menu_FriendWindow window = null!;
        for (var i = 0; i < Times; i++)
        {
            Scene_MenuCube.Instance.GetPopupNode().DestroyChildren();
            game.Frames(2);
            opening.Add(Measure(() =>
            {
                Scene_MenuCube.Instance.PopFriendWindow();
                window = Menu_FriendWindow.Opened!;
                game.Until(() => window.Node.FindBelow<Menu_FriendTimelineContent>() is not null && AppManager.Server.IsTaskEnd(), "the friends");
            }));
            answering.Add(_server);
        }

        FrameTimes.Print("opening", opening);
        FrameTimes.Print("server calls", answering);

        game.Frames(30);
        var list = window.Node.GetBelow<Menu_FriendGroup_TimeLine>().m_List;
        var view = list.Get<ScrollView>();
        var frames = new List<double>();
        var content = view.Content;
        for (var height = 0f; height != content.Size.Y || view.VerticalPosition > 0;)
        {
            height = content.Size.Y;
            var hidden = height - content.Parent!.Size.Y;
            view.VerticalPosition = Math.Max(0, view.VerticalPosition - (PixelsInFrame / hidden));
            frames.Add(Measure(() => game.Frames(1)));
        }

        FrameTimes.Print($"{frames.Count} frames down", frames);
        FrameTimes.Print("the list of friends", [Measure(() =>
        {
            window.m_TabMain.Turn(1);
            game.Frames(1);
        })]);
    }

    private static double Measure(Action work)
    {
        _server = 0;
        var start = Environment.CpuUsage.TotalTime;
        work();
        return (Environment.CpuUsage.TotalTime - start).TotalMilliseconds - _server;
    }
}
