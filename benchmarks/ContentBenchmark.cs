using System.Diagnostics;
using Quillmoor.Engine;
using Quillmoor.Game;
using Quillmoor.Records;
using Quillmoor.Workbench;

namespace Quillmoor.Benchmarks;

/// <summary>Measures reading and creating the largest template, and checking and opening the largest bundle.</summary>
internal static class ContentBenchmark
{
    private const int Times = 50;

    public static void Run()
    {
        var game = new OfflineGame();
        game.Start(eLanguage.EN);
        var templates = BuiltInAssets.Current.Templates;
        var largest = Directory.GetFiles(Path.Combine(Folders.Packaged, "resources", "Templates"))
            .Select(f => Path.GetFileNameWithoutExtension(f))
            .Where(name => name.Contains('_') && !templates.IsPiece(name)) // Windows; the names of scenes have no underscore.
            .MaxBy(name => Size(templates, name))!;
        Console.WriteLine($"{largest}, {Size(templates, largest)} nodes, {Times} times");
        Measure("read", templates.Clear, () => templates.Get(largest));
        Measure("make", () => { }, () => Make(templates, largest).Destroy());

        var bundle = new DirectoryInfo(Path.Combine(Folders.Packaged, "..", "bundles")).GetFiles("*.bin").MaxBy(f => f.Length)!;
        var checksum = Bundle.ChecksumOf(bundle.FullName);
        Console.WriteLine($"{bundle.Name}, {bundle.Length / 1024 / 1024} MB, {Times} times");
        Measure("check and open", () => { }, () => Bundle.Open(bundle.FullName, checksum)!.Dispose());
        Measure("open", () => { }, () => Bundle.Open(bundle.FullName)!.Dispose());
    }

    /// <summary>Creates it inside a hidden node, to measure only the tree without any window starting its work.</summary>
    private static Node Make(TemplateLibrary templates, string name) => templates.Create(name, new Node("hidden") { Active = false })!;

    private static int Size(TemplateLibrary templates, string name)
    {
        var node = Make(templates, name);
        var size = node.SelfAndBelow().Count();
        node.Destroy();
        return size;
    }

    private static void Measure(string what, Action before, Action work)
    {
        var times = new double[Times];
        for (var i = 0; i < Times; i++)
        {
            before();
            var start = Stopwatch.GetTimestamp();
            work();
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }

        Array.Sort(times);
        Console.WriteLine($"{what,-16}{times[0],8:0.00} ms best {times[Times / 2],8:0.00} ms median");
    }
}
