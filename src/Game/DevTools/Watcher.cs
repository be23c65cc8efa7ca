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
/// <item>text NODE: what is written on it</item>
/// <item>texts: everything that can be read</item>
/// <item>writes NODE: "yes" while the field takes what is typed</item>
/// <item>picture FILE: saves what shows</item>
/// </list>
/// </summary>
public sealed class Watcher(World world, GameWindow window)
{
    private const string Nothing = "-";

    private readonly ConcurrentQueue<string> _questions = new();

    public void Begin()
    {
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

    private void Answer()
    {
        while (_questions.TryDequeue(out var question))
        {
            var (what, about) = question.Split(' ', 2) is [var first, var rest] ? (first, rest) : (question, "");
            Console.WriteLine(what switch
            {
                "scene" => world.ActiveScene.Name,
                "where" => Named(about).Select(Place).FirstOrDefault(p => p is not null) ?? Nothing,
                "text" => Named(about).SelectMany(Texts).FirstOrDefault() ?? Nothing,
                "texts" => string.Join(" | ", Roots.SelectMany(Texts)),
                "writes" => Devices.Keyboard.TextArea is not null && Named(about).Any(n => n.Get<TextField>() is { IsEditing: true }) ? "yes" : Nothing,
                "picture" => Save(about),
                _ => throw new ArgumentException($"Nobody can answer \"{question}\"."),
            });
        }
    }

    private IEnumerable<Node> Roots => world.ActiveScene.Roots.Concat(world.Permanent.Roots);

    private IEnumerable<Node> Named(string name) =>
        Roots.SelectMany(r => r.SelfAndBelow()).Where(n => n.ActiveInTree && ("/" + n).EndsWith("/" + name, StringComparison.Ordinal));

    /// <summary>None when something else lies over it, or nothing there takes taps.</summary>
    private string Place(Node node)
    {
        var middle = node.ToWorldPoint(new Vector3(node.RectMin + (node.Size / 2), 0));
        var camera = world.FindAll<Camera>().Where(c => c.Target is null && c.Sees(node.Layer)).MaxBy(c => c.Order);
        if (camera is null)
        {
            return null;
        }

        var place = camera.ToScreen(middle);
        if (!world.Taps.Enabled || world.Taps.FindHits(place) is not [var hit, ..] || !node.SelfAndBelow().Contains(hit))
        {
            return null;
        }

        var desktop = window.ToDesktop(place);
        return string.Create(CultureInfo.InvariantCulture, $"{desktop.X:0} {desktop.Y:0}");
    }

    private static IEnumerable<string> Texts(Node node) => node.AllBelow<Label>()
        .Where(l => l.IsRunning && l.Text.Length > 0 && IsShown(l.Node))
        .Select(l => l.Text.ReplaceLineEndings(" "));

    private static bool IsShown(Node node)
    {
        for (var above = node; above is not null; above = above.Parent)
        {
            if (above.Get<Group>() is { Opacity: < 0.5f })
            {
                return false;
            }
        }

        return true;
    }

    private string Save(string file)
    {
        Snapshot.Save(world, file);
        return file;
    }
}
