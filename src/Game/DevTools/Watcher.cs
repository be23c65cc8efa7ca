using System.Collections.Concurrent;
using System.Globalization;
using System.Numerics;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>
/// Tells a test in another process what the player sees. Reads requests as lines from standard input and answers each with one line; nodes
/// are identified by their name or the end of their path. The game closes when the input does.
/// <list type="bullet">
/// <item>scene: the scene's name</item>
/// <item>where NODE: the position on the desktop where a tap reaches it</item>
/// <item>spot NODE: its position on the desktop, whether or not a tap reaches it</item>
/// <item>text NODE: its text</item>
/// <item>texts: all visible texts</item>
/// <item>told TEXT: "yes" if this text is or was visible</item>
/// <item>writes NODE: "yes" while the field receives typed text</item>
/// <item>seen: "yes" unless the window is minimised</item>
/// <item>speed NUMBER: speeds the game up by this factor</item>
/// <item>picture FILE: saves the current image</item>
/// <item>memory: megabytes used by the process, committed by .NET, and alive at the last garbage collection</item>
/// </list>
/// </summary>
public sealed class Watcher(World world, GameWindow window)
{
    private const string Nothing = "-";

    /// <summary>Several games are watched at once, and drawing them costs more than everything else.</summary>
    private static readonly TimeSpan PictureInterval = TimeSpan.FromSeconds(0.5);

    private readonly ConcurrentQueue<string> _questions = new();
    private readonly HashSet<string> _told = [];

    public void Begin()
    {
        window.PictureInterval = PictureInterval;
        world.ReadInput += Remember;
        world.ReadInput += Answer;
        new Thread(Listen) { IsBackground = true, Name = "Watcher" }.Start();
    }

    private void Listen()
    {
        while (Console.ReadLine() is { } question)
        {
            _questions.Enqueue(question);
        }

        window.Close();
    }

    private void Remember() => _told.UnionWith(ShownNodes.Roots(world).SelectMany(ShownNodes.Texts).Select(label => label.Text));

    /// <summary>One question per frame: whoever asks twice wants to know what has changed.</summary>
    private void Answer()
    {
        if (!_questions.TryDequeue(out var question))
        {
            return;
        }

        var (what, about) = question.Split(' ', 2) is [var first, var rest] ? (first, rest) : (question, "");
        Console.WriteLine(what switch
        {
            "scene" => world.ActiveScene.Name,
            "where" => ShownNodes.Named(world, about).Select(Place).FirstOrDefault(p => p is not null) ?? Nothing,
            "spot" => ShownNodes.Named(world, about).Select(Spot).FirstOrDefault() ?? Nothing,
            "text" => ShownNodes.Named(world, about).SelectMany(Texts).FirstOrDefault() ?? Nothing,
            "texts" => string.Join(" | ", ShownNodes.Roots(world).SelectMany(Texts)),
            "told" => _told.Any(text => text.ReplaceLineEndings(" ").Contains(about, StringComparison.Ordinal)) ? "yes" : Nothing,
            "writes" => Devices.Keyboard.TextArea is not null
                && ShownNodes.Named(world, about).Any(n => n.Find<TextField>() is { IsEditing: true })
                ? "yes" : Nothing,
            "seen" => window.IsSeen ? "yes" : Nothing,
            "speed" => Hurry(about),
            "picture" => Save(about),
            "memory" => Memory(),
            _ => throw new ArgumentException($"Unknown question \"{question}\"."),
        });
    }

    private string? Place(Node node) => ShownNodes.TapPlace(world, node) is { } place ? OnDesktop(place) : null;

    private string? Spot(Node node) => ShownNodes.Middle(node) is { } place ? OnDesktop(place) : null;

    private string OnDesktop(Vector2 place)
    {
        var desktop = window.ToDesktop(place);
        return string.Create(CultureInfo.InvariantCulture, $"{desktop.X:0} {desktop.Y:0}");
    }

    private static IEnumerable<string> Texts(Node node) => ShownNodes.Texts(node).Select(l => l.Text.ReplaceLineEndings(" "));

    private string Hurry(string speed)
    {
        window.Speed = double.Parse(speed, CultureInfo.InvariantCulture);
        return speed;
    }

    private static string Memory()
    {
        var heap = GC.GetGCMemoryInfo(GCKind.Any);
        return string.Join(' ', new[] { Environment.WorkingSet, heap.TotalCommittedBytes, heap.HeapSizeBytes - heap.FragmentedBytes }
            .Select(bytes => bytes >> 20));
    }

    private string Save(string file)
    {
        Snapshot.Save(world, file);
        return file;
    }
}
