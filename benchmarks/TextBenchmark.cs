using Quillmoor.Engine;
using Quillmoor.Game;

namespace Quillmoor.Benchmarks;

/// <summary>Measures how much a story page of 200 jumping and turning letters adds to a frame.</summary>
internal static class TextBenchmark
{
    private const int Letters = 200;
    private const int InLine = 40;
    private const int Frames = 300;

    public static void Run()
    {
        using var drawn = new DrawnGame();
        var game = drawn.Game;
        var node = new Node("Page", AppManager.GetPopupNode) { LocalScale = new(0.01f) };
        var text = node.Add<TextFX>();
        var without = FrameTime(drawn);

        var lines = Enumerable.Range(0, Letters).Chunk(InLine).Select(line => string.Concat(line.Select(i => (char)('a' + (i % 26)))));
        text.CommandText = "<anim=jumpfade,animduration=60,cwait=0,lwait=0>" + string.Join("\n", lines);
        text.CreateSprites();
        text.Play();
        game.Frames(1);
        var with = FrameTime(drawn);
        Console.WriteLine($"{Letters} moving letters: {with - without:0} microseconds a frame");
    }

    private static double FrameTime(DrawnGame drawn) => BestTime.Of(
        () =>
        {
            drawn.Game.Frames(1);
            drawn.Draw();
        },
        Frames);
}
