using System.Collections.Concurrent;
using System.Globalization;
using System.Numerics;
using Quillmoor.Engine;

namespace Quillmoor.Game;

/// <summary>
/// Tells a test in another process what the player sees. It asks with lines on the standard input and gets one line for each; nodes are
/// named by their name or the end of their path. The game closes when the input does.
/// <list type="bullet">
/// <item>scene: the scene's name</item>
/// <item>where NODE: the place on the desktop where a tap reaches it</item>
/// <item>spot NODE: where it shows on the desktop, whether or not a tap reaches it</item>
/// <item>text NODE: what is written on it</item>
/// <item>texts: everything that can be read</item>
/// <item>told TEXT: "yes" once this could be read, also when it has gone again</item>
/// <item>writes NODE: "yes" while the field takes what is typed</item>
/// <item>seen: "yes" unless the window is minimised</item>
/// <item>speed NUMBER: lets the game go that much faster</item>
/// <item>picture FILE: saves what shows</item>
/// <item>memory: megabytes that the program holds, that .NET has set aside of them, and that were alive when it last looked</item>
/// </list>
/// </summary>
public sealed class Watcher(World world, GameWindow window)
{
    private const string Nothing = "-";

    /// <summary>Several games are watched at once, and drawing them costs more than all the rest.</summary>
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

    private void Answer()
    {
        while (_questions.TryDequeue(out var question))
        {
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
                    && ShownNodes.Named(world, about).Any(n => n.Get<TextField>() is { IsEditing: true })
                    ? "yes" : Nothing,
                "seen" => window.IsSeen ? "yes" : Nothing,
                "speed" => Hurry(about),
                "picture" => Save(about),
                "memory" => Memory(),
                _ => throw new ArgumentException($"Nobody can answer \"{question}\"."),
            });
        }
    }

    private string Place(Node node) => ShownNodes.TapPlace(world, node) is { } place ? OnDesktop(place) : null;

    private string Spot(Node node) => ShownNodes.Middle(node) is { } place ? OnDesktop(place) : null;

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
